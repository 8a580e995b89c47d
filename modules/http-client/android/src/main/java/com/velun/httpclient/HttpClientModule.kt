package com.velun.httpclient

import com.facebook.react.modules.network.OkHttpClientProvider
import com.facebook.react.modules.network.ReactCookieJarContainer
import expo.modules.kotlin.exception.Exceptions
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition
import java.util.concurrent.ConcurrentHashMap
import java.util.concurrent.TimeUnit
import okhttp3.ConnectionPool
import okhttp3.Dispatcher
import okhttp3.Interceptor
import okhttp3.OkHttpClient
import okhttp3.Protocol
import okhttp3.RequestBody
import okio.BufferedSink

/** Has the app's requests carried by a client that sends a withdrawal only once and soon notices a dead connection. */
class HttpClientModule : Module() {
  init {
    // Not in `OnCreate`, where Expo's `fetch` already makes its client.
    OkHttpClientProvider.setOkHttpClientFactory {
      // Each caller has a queue and cookies of its own, or pictures that hang would keep requests waiting.
      sharedClient().newBuilder().dispatcher(Dispatcher()).cookieJar(ReactCookieJarContainer()).build()
    }
  }

  override fun definition() = ModuleDefinition { Name("HttpClient") }

  private fun sharedClient() = synchronized(HttpClientModule) { client ?: makeClient().also { client = it } }

  private fun makeClient(): OkHttpClient {
    val context = appContext.reactContext ?: throw Exceptions.ReactContextLost()
    return OkHttpClientProvider.createClientBuilder(context)
      .connectionPool(connections)
      .addInterceptor(sendOnce)
      .addNetworkInterceptor(noteProtocol)
      // Else a connection that the network forgot in a tunnel stays in use for a quarter of an hour. Never without
      // `sendOnce`: what was under way on a connection that is given up would be sent again.
      .pingInterval(10, TimeUnit.SECONDS)
      .build()
  }

  private companion object {
    /** It outlives the module when the app's scripts start anew: a cache folder takes only one client. */
    var client: OkHttpClient? = null
  }
}

private val connections = ConnectionPool()
private val protocols = ConcurrentHashMap<String, Protocol>()

/** A network interceptor, as live channels skip those: they speak HTTP/1.1 to every host. */
private val noteProtocol = Interceptor { chain ->
  chain.connection()?.let { protocols[chain.request().url.host] = it.protocol() }
  chain.proceed(chain.request())
}

/** Where the line breaks before the answer, the server may have acted, and the user decides about a second try. */
private val sendOnce = Interceptor { chain ->
  val request = chain.request()
  val body = request.body?.let(::OneShotBody) ?: return@Interceptor chain.proceed(request)
  // With HTTP/1.1, an idle connection doesn't tell that the server has hung up, and the request would be lost on it.
  if (protocols[request.url.host] == Protocol.HTTP_1_1) connections.evictAll()
  chain.proceed(request.newBuilder().method(request.method, body).build())
}

private class OneShotBody(private val body: RequestBody) : RequestBody() {
  override fun contentType() = body.contentType()

  override fun contentLength() = body.contentLength()

  override fun writeTo(sink: BufferedSink) = body.writeTo(sink)

  override fun isOneShot() = true
}
