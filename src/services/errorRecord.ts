import { HttpError } from './rest';

type ErrorRecord = {
  message: string;
  status?: number;
  errorCode?: string;
  method?: string;
  path?: string;
};

/** What logs and crash reports may know of an error: no headers, tokens, bodies or query values. */
export function errorRecord(error: unknown): ErrorRecord {
  if (error instanceof HttpError) {
    const { message, status, body, method, path } = error;
    return {
      message: body.message || message,
      status,
      errorCode: body.errorCode ?? undefined,
      method,
      path: path.replace(/\?.*/s, ''),
    };
  }
  return { message: error instanceof Error ? error.message : String(error) };
}
