package com.velun.apkcheck

import android.content.pm.PackageInfo
import android.content.pm.PackageManager
import android.content.pm.Signature
import android.net.Uri
import android.os.Build
import expo.modules.kotlin.exception.Exceptions
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition

/** Tells a real update of this app from any other file, before the user is asked to install it. */
class ApkCheckModule : Module() {
  override fun definition() = ModuleDefinition {
    Name("ApkCheck")

    AsyncFunction("isUpdateOfThisApp") { fileUri: String ->
      val context = appContext.reactContext ?: throw Exceptions.ReactContextLost()
      val packages = context.packageManager
      val path = Uri.parse(fileUri).path ?: return@AsyncFunction false

      // Null for a file that is no package, or whose contents are not what was signed.
      val update = packages.getPackageArchiveInfo(path, SIGNERS) ?: return@AsyncFunction false
      val installed = packages.getPackageInfo(context.packageName, SIGNERS)
      val signers = signersOf(update)
      update.packageName == context.packageName && signers.isNotEmpty() && signers == signersOf(installed)
    }
  }
}

@Suppress("DEPRECATION")
private val SIGNERS =
  if (Build.VERSION.SDK_INT >= Build.VERSION_CODES.P) {
    // Android 9 and 10 read the certificates of a file only when they are asked for in the old way too.
    PackageManager.GET_SIGNING_CERTIFICATES or PackageManager.GET_SIGNATURES
  } else {
    PackageManager.GET_SIGNATURES
  }

@Suppress("DEPRECATION")
private fun signersOf(info: PackageInfo): Set<Signature> {
  val signers =
    if (Build.VERSION.SDK_INT >= Build.VERSION_CODES.P) info.signingInfo?.apkContentsSigners else info.signatures
  return signers.orEmpty().toSet()
}
