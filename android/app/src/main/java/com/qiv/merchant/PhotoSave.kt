package com.qiv.merchant

import android.content.ClipData
import android.content.ContentValues
import android.content.Intent
import android.media.MediaScannerConnection
import android.os.Build
import android.os.Environment
import android.provider.MediaStore
import androidx.core.content.FileProvider
import com.facebook.fbreact.specs.NativePhotoSaveSpec
import com.facebook.react.BaseReactPackage
import com.facebook.react.bridge.Promise
import com.facebook.react.bridge.ReactApplicationContext
import com.facebook.react.module.model.ReactModuleInfo
import com.facebook.react.module.model.ReactModuleInfoProvider
import java.io.File
import java.io.IOException
import kotlin.concurrent.thread

/** Puts pictures into the phone's album and hands them to other apps. */
class PhotoSave(private val context: ReactApplicationContext) : NativePhotoSaveSpec(context) {
  override fun saveImageFile(path: String, fileName: String, mimeType: String, promise: Promise) =
      promise.settle("保存失败，请检查相册权限或稍后重试") {
        if (Build.VERSION.SDK_INT >= Build.VERSION_CODES.Q) {
          addToMediaStore(File(path), fileName, mimeType)
        } else {
          addToPictures(File(path), fileName, mimeType)
        }
      }

  override fun shareImageFile(path: String, mimeType: String, title: String, promise: Promise) =
      promise.settle("分享失败，请稍后重试") {
        val picture =
            FileProvider.getUriForFile(context, "${context.packageName}.pictures", File(path))
        val share =
            Intent(Intent.ACTION_SEND)
                .setType(mimeType)
                .putExtra(Intent.EXTRA_STREAM, picture)
                .addFlags(Intent.FLAG_GRANT_READ_URI_PERMISSION)
        // The list of apps shows the picture only when it stands here, too.
        share.clipData = ClipData.newRawUri(title, picture)
        context.startActivity(
            Intent.createChooser(share, title).addFlags(Intent.FLAG_ACTIVITY_NEW_TASK)
        )
      }

  private fun addToMediaStore(picture: File, fileName: String, mimeType: String) {
    val album = context.contentResolver
    val entry =
        ContentValues().apply {
          put(MediaStore.MediaColumns.DISPLAY_NAME, fileName)
          put(MediaStore.MediaColumns.MIME_TYPE, mimeType)
          put(MediaStore.MediaColumns.IS_PENDING, 1)
        }
    val place =
        album.insert(MediaStore.Images.Media.EXTERNAL_CONTENT_URI, entry)
            ?: throw IOException("The album takes no entry")
    try {
      val target = album.openOutputStream(place) ?: throw IOException("The album takes no data")
      target.use { picture.inputStream().use { source -> source.copyTo(it) } }
      entry.put(MediaStore.MediaColumns.IS_PENDING, 0)
      album.update(place, entry, null, null)
    } catch (error: Exception) {
      album.delete(place, null, null)
      throw error
    }
  }

  @Suppress("DEPRECATION")
  private fun addToPictures(picture: File, fileName: String, mimeType: String) {
    val folder = Environment.getExternalStoragePublicDirectory(Environment.DIRECTORY_PICTURES)
    val target = picture.copyTo(File(folder, fileName), overwrite = true)
    MediaScannerConnection.scanFile(context, arrayOf(target.path), arrayOf(mimeType), null)
  }
}

class PhotoSavePackage : BaseReactPackage() {
  override fun getModule(name: String, reactContext: ReactApplicationContext) =
      if (name == NativePhotoSaveSpec.NAME) PhotoSave(reactContext) else null

  override fun getReactModuleInfoProvider() = ReactModuleInfoProvider {
    val name = NativePhotoSaveSpec.NAME
    mapOf(name to ReactModuleInfo(name, name, false, false, false, true))
  }
}

/** Works beside the app's other threads. When that fails, the merchant reads `failure`. */
private fun Promise.settle(failure: String, work: () -> Unit) {
  thread {
    try {
      work()
      resolve(null)
    } catch (error: Exception) {
      reject("QivPhotoSave", failure, error)
    }
  }
}
