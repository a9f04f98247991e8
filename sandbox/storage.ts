/**
 * Object storage with signed multipart uploads, under "/storage/BUCKET/KEY". Each request carries a Signature
 * Version 4 that the client had signed through the platform; a request whose signature does not fit is refused.
 */
import { createHash, createHmac, randomUUID, timingSafeEqual } from "node:crypto";
import type { IncomingMessage, ServerResponse } from "node:http";
import type { Caller } from "./graphql/Caller";
import type { Platform } from "./Platform";
import { traits } from "./traits";

const bucket = "demo-files";
const region = "local";
const accessKey = "SANDBOXACCESSKEY";
const secretKey = randomUUID();
/** Milliseconds between the time of a signature and now. */
const mostSkew = 15 * 60_000;

export const storagePath = `/storage/${bucket}/`;

type NewFile = { fileName: string; contentLength: number; contentType: string };

export function grantUpload({ org, person, platform, origin }: Caller, file: NewFile) {
  const id = randomUUID();
  const now = new Date().toISOString();
  const key = `${org.id}/${id}`;
  platform.attachments.set(id, {
    id,
    orgId: org.id,
    userId: person.id,
    fileName: file.fileName,
    contentType: file.contentType,
    contentLength: file.contentLength,
    asyncStatus: "pending",
    createdAt: now,
    updatedAt: now,
    path: `${storagePath}${key}/${file.fileName}`,
  });
  return { id, key, bucket, region, awsKey: accessKey, url: origin + storagePath, grant: "{}", policy: "{}" };
}

function hmac(key: string | Buffer, text: string): Buffer {
  return createHmac("sha256", key).update(text).digest();
}

function signatureOf(day: string, stringToSign: string): string {
  const key = hmac(hmac(hmac(hmac(`AWS4${secretKey}`, day), region), "s3"), "aws4_request");
  return hmac(key, stringToSign).toString("hex");
}

export function signUploadRequest(dateStamp: string, stringToSign: string) {
  const day = dateStamp.slice(0, 8);
  const [algorithm, stamp, scope] = stringToSign.split("\n");
  const isUpload =
    algorithm === "AWS4-HMAC-SHA256" && stamp === dateStamp && scope === `${day}/${region}/s3/aws4_request`;
  if (!isUpload)
    return { dateStamp, signature: null, error: "request", message: "This is not a storage request" };
  return { dateStamp, signature: signatureOf(day, stringToSign), error: "", message: "" };
}

function encode(text: string): string {
  return encodeURIComponent(text).replace(
    /[!'()*]/g,
    (sign) => `%${sign.charCodeAt(0).toString(16).toUpperCase()}`,
  );
}

/** Builds the request's string to sign anew from what arrived, and compares the signatures. */
function isSigned(request: Pick<IncomingMessage, "method" | "url" | "headers">, body: Buffer): boolean {
  const found =
    /^AWS4-HMAC-SHA256 Credential=([^/]+)\/(\d{8}\/[^,]+),\s*SignedHeaders=([^,]+),\s*Signature=([0-9a-f]{64})$/.exec(
      request.headers.authorization ?? "",
    );
  const [, key, scope, signedHeaders, signature] = found ?? [];
  const stamp = String(request.headers["x-amz-date"] ?? "");
  const day = stamp.slice(0, 8);
  if (!signature || key !== accessKey || scope !== `${day}/${region}/s3/aws4_request`) return false;

  const payload = String(request.headers["x-amz-content-sha256"] ?? "UNSIGNED-PAYLOAD");
  if (payload !== "UNSIGNED-PAYLOAD" && payload !== createHash("sha256").update(body).digest("hex"))
    return false;

  const url = new URL(request.url ?? "/", "http://storage");
  const query = [...url.searchParams].map(([name, value]) => `${encode(name)}=${encode(value)}`).sort();
  const names = signedHeaders!.split(";");
  const headers = names.map(
    (name) =>
      `${name}:${String(request.headers[name] ?? "")
        .trim()
        .replace(/\s+/g, " ")}\n`,
  );
  const canonical = [
    request.method,
    decodeURIComponent(url.pathname).split("/").map(encode).join("/"),
    query.join("&"),
    headers.join(""),
    signedHeaders,
    payload,
  ].join("\n");
  const hash = createHash("sha256").update(canonical).digest("hex");
  const expected = signatureOf(day, ["AWS4-HMAC-SHA256", stamp, scope, hash].join("\n"));
  return timingSafeEqual(Buffer.from(expected), Buffer.from(signature));
}

function isSkewed({ headers }: IncomingMessage): boolean {
  const stamp = String(headers["x-amz-date"] ?? "");
  const time = stamp.replace(/^(\d{4})(\d\d)(\d\dT\d\d)(\d\d)(\d\dZ)$/, "$1-$2-$3:$4:$5");
  return Math.abs(Date.parse(time) - Date.now()) > mostSkew;
}

function answerXml(
  response: ServerResponse,
  status: number,
  name: string,
  fields: Record<string, string>,
): void {
  const content = Object.entries(fields).map(([field, value]) => `<${field}>${value}</${field}>`);
  response
    .writeHead(status, { "Content-Type": "application/xml" })
    .end(`<?xml version="1.0" encoding="UTF-8"?><${name}>${content.join("")}</${name}>`);
}

/** Only files that were granted can be written. */
function isGranted(platform: Platform, path: string): boolean {
  return [...platform.attachments.values()].some(
    (attachment) =>
      attachment.path === path &&
      attachment.asyncStatus !== "complete" &&
      (!traits.has("grants") || Date.now() - Date.parse(attachment.createdAt) < 15_000),
  );
}

export function handleStorage(
  platform: Platform,
  request: IncomingMessage,
  body: Buffer,
  response: ServerResponse,
) {
  const url = new URL(request.url ?? "/", "http://storage");
  const path = decodeURIComponent(url.pathname);
  if (request.method === "GET" || request.method === "HEAD") {
    const file = platform.files.get(path);
    if (!file) return answerXml(response, 404, "Error", { Code: "NoSuchKey" });
    // A stored file is only ever shown, never run as a page of this address.
    response
      .writeHead(200, {
        "Content-Type": file.contentType || "application/octet-stream",
        "Content-Length": file.content.length,
        "Content-Security-Policy": "default-src 'none'; style-src 'unsafe-inline'; sandbox",
      })
      .end(request.method === "HEAD" ? undefined : file.content);
    return;
  }
  if (isSkewed(request)) {
    const fields = { Code: "RequestTimeTooSkewed", ServerTime: new Date().toISOString() };
    return answerXml(response, 403, "Error", fields);
  }
  if (!isSigned(request, body)) return answerXml(response, 403, "Error", { Code: "SignatureDoesNotMatch" });
  if (!isGranted(platform, path)) return answerXml(response, 403, "Error", { Code: "AccessDenied" });

  if (request.method === "POST" && url.searchParams.has("uploads")) {
    const uploadId = randomUUID();
    platform.uploads.set(uploadId, { parts: new Map() });
    const fields = { Bucket: bucket, Key: path.slice(storagePath.length), UploadId: uploadId };
    return answerXml(response, 200, "InitiateMultipartUploadResult", fields);
  }
  const uploadId = url.searchParams.get("uploadId") ?? "";
  const upload = platform.uploads.get(uploadId);
  if (!upload) return answerXml(response, 404, "Error", { Code: "NoSuchUpload" });

  if (request.method === "PUT") {
    const digest = createHash("md5").update(body);
    const announced = request.headers["content-md5"];
    const hash = digest.digest();
    if (announced && announced !== hash.toString("base64")) {
      return answerXml(response, 400, "Error", { Code: "BadDigest" });
    }
    upload.parts.set(Number(url.searchParams.get("partNumber")), body);
    response.writeHead(200, { ETag: `"${hash.toString("hex")}"` }).end();
    return;
  }
  platform.uploads.delete(uploadId);
  if (request.method === "DELETE") {
    response.writeHead(204).end();
    return;
  }
  const numbers = [...body.toString().matchAll(/<PartNumber>(\d+)<\/PartNumber>/g)].map(([, number]) =>
    Number(number),
  );
  const parts = numbers.map((number) => upload.parts.get(number));
  if (parts.length === 0 || parts.includes(undefined)) {
    return answerXml(response, 400, "Error", { Code: "InvalidPart" });
  }
  const attachment = [...platform.attachments.values()].find((candidate) => candidate.path === path)!;
  platform.files.set(path, {
    content: Buffer.concat(parts as Buffer[]),
    contentType: attachment.contentType,
  });
  answerXml(response, 200, "CompleteMultipartUploadResult", {
    Bucket: bucket,
    Key: path.slice(storagePath.length),
  });
}
