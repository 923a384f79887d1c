package com.qiv.merchant

import android.content.pm.ActivityInfo
import android.os.Bundle
import com.facebook.react.ReactActivity

/** From this width on, in any position, it is a tablet. */
private const val TABLET_DP = 600

class MainActivity : ReactActivity() {
  override fun getMainComponentName() = "qivBusinessApp"

  override fun onCreate(savedInstanceState: Bundle?) {
    super.onCreate(savedInstanceState)
    // A phone is held upright. A tablet stands on the counter as its holder wants it.
    if (resources.configuration.smallestScreenWidthDp < TABLET_DP) {
      requestedOrientation = ActivityInfo.SCREEN_ORIENTATION_PORTRAIT
    }
  }
}
