import { withMainApplication } from 'expo/config-plugins';
import { withCode } from './withCode';

/**
 * Android's web view gives every page the camera and the position without a question, once the app has them, and any
 * scanned code can open a foreign page. iPhones ask. So pages on Android get neither. They can still ask for pictures
 * and files, but full-screen videos and new windows, which the app doesn't use, would need more than this client.
 */
export default withCode(withMainApplication, {
  tag: 'closed-web-pages',
  anchor: /PackageList\(this\)\.packages\.apply/,
  offset: 1,
  newSrc: `          // React Native uses the last manager with a name. Some properties set another client, so this one comes after them.
          add(object : com.facebook.react.ReactPackage {
            override fun createViewManagers(reactContext: com.facebook.react.bridge.ReactApplicationContext) =
              listOf(object : com.reactnativecommunity.webview.RNCWebViewManager() {
                override fun onAfterUpdateTransaction(view: com.reactnativecommunity.webview.RNCWebViewWrapper) {
                  view.webView.webChromeClient = object : com.reactnativecommunity.webview.RNCWebChromeClient(view.webView) {
                    override fun getDefaultVideoPoster() =
                      android.graphics.Bitmap.createBitmap(50, 50, android.graphics.Bitmap.Config.ARGB_8888)
                    override fun onPermissionRequest(request: android.webkit.PermissionRequest) = request.deny()
                    override fun onGeolocationPermissionsShowPrompt(
                      origin: String, callback: android.webkit.GeolocationPermissions.Callback
                    ) = callback.invoke(origin, false, false)
                  }
                  super.onAfterUpdateTransaction(view)
                }
              })
          })`,
});
