package com.qiv.merchant

import android.app.Application
import com.facebook.react.PackageList
import com.facebook.react.ReactApplication
import com.facebook.react.ReactHost
import com.facebook.react.ReactNativeApplicationEntryPoint.loadReactNative
import com.facebook.react.defaults.DefaultReactHost.getDefaultReactHost
import com.facebook.react.modules.network.OkHttpClientProvider
import java.io.IOException
import java.net.Inet6Address
import java.net.ProtocolException
import java.util.concurrent.TimeUnit.SECONDS
import okhttp3.ConnectionPool
import okhttp3.Dns
import okhttp3.Interceptor
import okhttp3.OkHttpClient
import okhttp3.Response

class MainApplication : Application(), ReactApplication {
  override val reactHost: ReactHost by lazy {
    getDefaultReactHost(applicationContext, PackageList(this).packages + PhotoSavePackage())
  }

  override fun onCreate() {
    super.onCreate()
    OkHttpClientProvider.setOkHttpClientFactory(::createHttpClient)
    loadReactNative(this)
  }

  /**
   * Where one address of a host leads nowhere, the next one is tried while the app still waits for its answer. A
   * request that meets a connection which the server has closed is lost, so idle ones are left before a server does.
   */
  private fun createHttpClient(): OkHttpClient =
      OkHttpClientProvider.createClientBuilder()
          .addNetworkInterceptor(::sendOnce)
          .connectionPool(ConnectionPool(5, 4, SECONDS))
          .dns(Ipv6Last)
          .connectTimeout(8, SECONDS)
          .readTimeout(60, SECONDS)
          .writeTimeout(60, SECONDS)
          .build()

  /** Every request goes out once, as soon as it has a connection: a second time, a receipt might print twice. */
  private fun sendOnce(road: Interceptor.Chain): Response =
      try {
        // After some answers the client would send it again at once, unless they ask it to wait.
        road.proceed(road.request()).newBuilder().header("Retry-After", "1").build()
      } catch (failure: IOException) {
        // After this failure the client never tries again.
        throw ProtocolException(failure.message).initCause(failure)
      }
}

/** Where a network offers IPv6 that leads nowhere, each new connection would wait for it first. */
private object Ipv6Last : Dns {
  override fun lookup(hostname: String) = Dns.SYSTEM.lookup(hostname).sortedBy { it is Inet6Address }
}
