import type { S3Settings } from "./S3UploadConfig";

export type StorageRequest = {
  method: "POST" | "PUT" | "DELETE";
  /** Name of the stored object. */
  name: string;
  query: Record<string, string>;
  headers?: Record<string, string>;
  body?: Blob | string;
  /** Told how many bytes of the body have left. */
  onSent?: (bytes: number) => void;
};

export type StorageReply = { status: number; text: string; etag: string | null };

/** The storage answered, but did not do what was asked. */
export class StorageRefusal extends Error {
  readonly statusCode: number;

  constructor(readonly reply: StorageReply) {
    const code = /<Code>([^<]*)<\/Code>/.exec(reply.text)?.[1] ?? "";
    super(`The storage answered ${reply.status} ${code}`.trim());
    this.statusCode = reply.status;
  }
}

/** A connection that carried nothing for this long is dead, as on a phone that changed its network. */
const longestSilence = 120_000;

/** How far the storage's clock is ahead of this device's, which many people set by hand. */
let clockLead = 0;

/** The storage refuses what was signed long ago or ahead of time, and tells its own time. */
function readsOtherClock({ text }: StorageReply): boolean {
  const time = /<Code>RequestTimeTooSkewed<.*<ServerTime>([^<]+)</s.exec(text)?.[1];
  if (time) clockLead = Date.parse(time) - Date.now();
  return time !== undefined;
}

/** Signature Version 4 leaves only letters, digits and "-._~" as they are. */
function encode(text: string): string {
  return encodeURIComponent(text).replace(
    /[!'()*]/g,
    (sign) => `%${sign.charCodeAt(0).toString(16).toUpperCase()}`,
  );
}

function dateStampOf(date: Date): string {
  return date.toISOString().replace(/[-:]|\.\d+/g, "");
}

async function signedHeaders(settings: S3Settings, request: StorageRequest, url: URL) {
  const dateStamp = dateStampOf(new Date(Date.now() + clockLead));
  const payload = typeof request.body === "string" ? await settings.sha256(request.body) : "UNSIGNED-PAYLOAD";
  const headers: Record<string, string> = {
    ...request.headers,
    "x-amz-content-sha256": payload,
    "x-amz-date": dateStamp,
  };
  const signed = Object.entries({ ...headers, host: url.host }).sort(([a], [b]) => (a < b ? -1 : 1));
  const names = signed.map(([name]) => name).join(";");
  const canonicalRequest = [
    request.method,
    url.pathname,
    url.search.slice(1),
    ...signed.map(([name, value]) => `${name}:${value.trim()}`),
    "",
    names,
    payload,
  ].join("\n");

  const scope = `${dateStamp.slice(0, 8)}/${settings.region}/s3/aws4_request`;
  const stringToSign = ["AWS4-HMAC-SHA256", dateStamp, scope, await settings.sha256(canonicalRequest)].join(
    "\n",
  );
  const signature = await settings.sign(dateStamp, stringToSign);
  const credential = `Credential=${settings.awsKey}/${scope}`;
  headers.authorization = `AWS4-HMAC-SHA256 ${credential}, SignedHeaders=${names}, Signature=${signature}`;
  return headers;
}

/** Signs and sends one request. */
export async function sendToStorage(
  settings: S3Settings,
  request: StorageRequest,
  signal: AbortSignal,
): Promise<StorageReply> {
  let reply = await exchange(settings, request, signal);
  if (readsOtherClock(reply)) reply = await exchange(settings, request, signal);
  // An answer that begins with 200 can still end in a failure, when the storage puts the parts together. A page is that
  // of a gateway.
  const hasFailed = /<(Error>|(!doctype )?html)/i.test(reply.text);
  const isDone = reply.status >= 200 && reply.status < 300 && !hasFailed;
  if (!isDone) throw new StorageRefusal(reply);
  return reply;
}

async function exchange(
  settings: S3Settings,
  request: StorageRequest,
  signal: AbortSignal,
): Promise<StorageReply> {
  const path = request.name.split("/").map(encode).join("/");
  const query = Object.entries(request.query).map(([key, value]) => `${encode(key)}=${encode(value)}`);
  const url = new URL(`${settings.endpoint.replace(/\/$/, "")}/${path}?${query.sort().join("&")}`);
  const headers = await signedHeaders(settings, request, url);
  signal.throwIfAborted();

  // Not fetch, which doesn't tell how much of a body has left.
  const http = new XMLHttpRequest();
  http.open(request.method, url);
  for (const [name, value] of Object.entries(headers)) http.setRequestHeader(name, value);

  const stop = () => http.abort();
  let silence = setTimeout(stop, longestSilence);
  const waitOn = () => {
    clearTimeout(silence);
    silence = setTimeout(stop, longestSilence);
  };
  signal.addEventListener("abort", stop);
  try {
    return await new Promise((resolve, reject) => {
      http.upload.onprogress = ({ loaded }) => {
        waitOn();
        request.onSent?.(loaded);
      };
      http.onprogress = waitOn;
      http.onload = () =>
        resolve({
          status: http.status,
          text: http.responseText,
          etag: http.getResponseHeader("ETag"),
        });
      http.onerror = () => reject(new TypeError("The storage can't be reached"));
      http.onabort = () => reject(signal.reason ?? new TypeError("The storage fell silent"));
      http.send(request.body ?? null);
    });
  } finally {
    clearTimeout(silence);
    signal.removeEventListener("abort", stop);
  }
}
