package com.qiv.merchant

import com.facebook.react.ReactActivity

class MainActivity : ReactActivity() {
  override fun getMainComponentName() = "qivBusinessApp"
}
