package com.qiv.merchant

import android.app.Application
import com.facebook.react.PackageList
import com.facebook.react.ReactApplication
import com.facebook.react.ReactHost
import com.facebook.react.ReactNativeApplicationEntryPoint.loadReactNative
import com.facebook.react.defaults.DefaultReactHost.getDefaultReactHost
import com.facebook.react.modules.network.OkHttpClientProvider
import java.util.concurrent.TimeUnit.SECONDS
import okhttp3.ConnectionPool
import okhttp3.OkHttpClient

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
   * Sends every request once: a second time, a receipt might print twice. Nor does it try again after a
   * connection that the server has closed meanwhile, so it leaves idle ones before a server does.
   */
  private fun createHttpClient(): OkHttpClient =
      OkHttpClientProvider.createClientBuilder()
          .retryOnConnectionFailure(false)
          .connectionPool(ConnectionPool(5, 4, SECONDS))
          .connectTimeout(15, SECONDS)
          .readTimeout(60, SECONDS)
          .writeTimeout(60, SECONDS)
          .build()
}
