import { DefaultHttpClient, type HttpRequest, type ILogger } from '@microsoft/signalr';
import { TokenHelper } from '@/services/TokenHelper';

/** A hub whose session token is refused would try in vain for ever: it gets another one, as requests do. */
export class SessionHttpClient extends DefaultHttpClient {
  constructor(logger: ILogger) {
    super(logger);
  }

  override async send(request: HttpRequest) {
    const response = await super.send(request);
    if (response.statusCode !== 401) return response;
    const refused = request.headers?.Authorization?.replace('Bearer ', '');
    const token = await TokenHelper.replaceToken(refused);
    if (!token) return response;
    return super.send({ ...request, headers: { ...request.headers, Authorization: `Bearer ${token}` } });
  }
}
