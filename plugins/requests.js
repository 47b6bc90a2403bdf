const { withMainApplication } = require('expo/config-plugins');
const insertLines = require('./insertLines');

/**
 * Android repeats a request whose connection broke before the answer, payments too, and waits for ever on a
 * connection that died while the phone slept. So what has a body goes out once, and dead connections are found.
 */
module.exports = (config) =>
  withMainApplication(config, (mod) => {
    insertLines(mod.modResults, 'requests-import', /^import android\.app\.Application/, [
      'import com.facebook.react.modules.network.NetworkingModule',
      'import java.util.concurrent.TimeUnit',
      'import okhttp3.RequestBody',
      'import okio.BufferedSink',
    ]);
    insertLines(mod.modResults, 'requests', /^ *loadReactNative\(this\)/, [
      '    NetworkingModule.setCustomClientBuilder { client ->',
      '      client.pingInterval(10, TimeUnit.SECONDS)',
      '      client.readTimeout(60, TimeUnit.SECONDS)',
      '      client.addInterceptor { chain ->',
      '        val request = chain.request()',
      '        val body = request.body ?: return@addInterceptor chain.proceed(request)',
      '        val sentOnce = object : RequestBody() {',
      '          override fun contentType() = body.contentType()',
      '          override fun contentLength() = body.contentLength()',
      '          override fun isOneShot() = true',
      '          override fun writeTo(sink: BufferedSink) = body.writeTo(sink)',
      '        }',
      '        chain.proceed(request.newBuilder().method(request.method, sentOnce).build())',
      '      }',
      '    }',
    ]);
    return mod;
  });
