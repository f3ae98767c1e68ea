import { withMainApplication } from 'expo/config-plugins';
import { withCode } from './withCode';

/**
 * Android's HTTP library sends a request again if its connection breaks before the response, and a repeated action
 * would make a second order. Bodies that can be sent only once prevent that. The app itself asks its questions again.
 * The server or a change of networks may have ended idle connections, so actions use none, nor do questions right after
 * a change, or after a minute without requests: a phone that sleeps or saves its battery may not have heard of the end,
 * and would wait in vain. With HTTP/2, a request would also join those that already wait on a dead connection.
 */
export default withCode(withMainApplication, {
  tag: 'single-actions',
  anchor: /super\.onCreate\(\)/,
  offset: 1,
  newSrc: `    // React Native's own cache, but shared: clients with a cache each would damage its files.
    val cache = okhttp3.Cache(java.io.File(cacheDir, "http-cache"), 10L * 1024 * 1024)
    val networks = getSystemService(android.net.ConnectivityManager::class.java)
    // Some phones refuse this in spite of the permission, which would end the app at its first request.
    fun activeNetwork() = runCatching { networks?.activeNetwork }.getOrNull()
    com.facebook.react.modules.network.OkHttpClientProvider.setOkHttpClientFactory {
      val connections = okhttp3.ConnectionPool()
      var network = activeNetwork()
      var usedAt = 0L
      com.facebook.react.modules.network.OkHttpClientProvider.createClientBuilder()
        .cache(cache)
        .connectionPool(connections)
        .protocols(listOf(okhttp3.Protocol.HTTP_1_1))
        // Behind some routers, IPv6 leads nowhere. Phones name such addresses first, and React Native sets no limit, so that
        // a request would never try another one. In a lift, phones knock again after up to 35 seconds, so it isn't shorter.
        .connectTimeout(40, java.util.concurrent.TimeUnit.SECONDS)
        .dns(object : okhttp3.Dns {
          override fun lookup(hostname: String) =
            okhttp3.Dns.SYSTEM.lookup(hostname).sortedBy { it is java.net.Inet6Address }
        })
        .addInterceptor { chain ->
          val request = chain.request()
          val body = request.body
          val present = activeNetwork()
          // Goes on while the phone sleeps. The clock by which the library ends idle connections doesn't.
          val now = android.os.SystemClock.elapsedRealtime()
          if (body != null || network != present || now - usedAt > 60_000) connections.evictAll()
          network = present
          usedAt = now
          if (body == null) return@addInterceptor chain.proceed(request)
          val once = object : okhttp3.RequestBody() {
            override fun contentType() = body.contentType()
            override fun contentLength() = body.contentLength()
            override fun writeTo(sink: okio.BufferedSink) = body.writeTo(sink)
            override fun isOneShot() = true
          }
          chain.proceed(request.newBuilder().method(request.method, once).build())
        }
        .build()
    }`,
});
