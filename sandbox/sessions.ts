/** Signing in: a PIN by e-mail becomes a sign-in token, and that token a session on "/session". */
import { randomBytes, randomUUID, timingSafeEqual } from "node:crypto";
import type { IncomingMessage, ServerResponse } from "node:http";
import type { Platform } from "./Platform";
import type { Person } from "./records";

const pinLifetime = 10 * 60_000;
const pinTries = 5;
const sessionLifetime = 2 * 60 * 60_000;

function isSame(one: string, other: string): boolean {
  const [left, right] = [Buffer.from(one), Buffer.from(other)];
  return left.length === right.length && timingSafeEqual(left, right);
}

export function sendPin(platform: Platform, email: string): boolean {
  const person = platform.personByEmail(email);
  if (!person || person.isBlocked) return false;
  const digits = platform.newPin();
  platform.pins.set(person.email, { digits, expiresAt: Date.now() + pinLifetime, triesLeft: pinTries });
  const text = `Your code is ${digits}. It is valid for ten minutes.`;
  if (person.mobile && !platform.unconfirmedMobiles.has(person.id)) {
    platform.send({ to: person.mobile, via: "sms", subject: "", text, pin: digits });
  }
  platform.send({ to: person.email, via: "email", subject: "Your sign-in code", text, pin: digits });
  return true;
}

/** Trades a PIN for a sign-in token. A PIN works once, for a while, and allows a few slips. */
export function redeemPin(platform: Platform, email: string, digits: string) {
  const refused = { result: false, token: null, tokenId: null };
  const person = platform.personByEmail(email);
  const pin = person && platform.pins.get(person.email);
  if (!person || !pin || person.isBlocked || pin.expiresAt < Date.now() || pin.triesLeft <= 0) return refused;
  if (!isSame(pin.digits, digits)) {
    pin.triesLeft -= 1;
    return refused;
  }
  platform.pins.delete(person.email);
  platform.unconfirmedMobiles.delete(person.id);
  const token = randomBytes(32).toString("hex");
  const tokenId = randomUUID();
  platform.signInTokens.set(token, { id: tokenId, personId: person.id });
  return { result: true, token, tokenId };
}

export function personOfToken(platform: Platform, token: string | null | undefined): Person | undefined {
  const person = platform.people.get(platform.signInTokens.get(token ?? "")?.personId ?? "");
  return person?.isBlocked ? undefined : person;
}

function sessionToken(request: IncomingMessage): string {
  const cookie = /(?:^|;\s*)session=([0-9a-f]+)/.exec(request.headers.cookie ?? "")?.[1];
  return request.headers.authorization ?? cookie ?? "";
}

export function signedInPerson(platform: Platform, request: IncomingMessage): Person | undefined {
  const session = platform.sessions.get(sessionToken(request));
  if (!session || session.expiresAt < Date.now()) return undefined;
  const person = platform.people.get(session.personId);
  return person?.isBlocked ? undefined : person;
}

function answer(response: ServerResponse, status: number, body: unknown): void {
  response.writeHead(status, { "Content-Type": "application/json; charset=utf-8" }).end(JSON.stringify(body));
}

function signIn(platform: Platform, body: Buffer, response: ServerResponse) {
  let credentials: Partial<Record<string, string>> = {};
  try {
    credentials = JSON.parse(body.toString());
  } catch {
    return answer(response, 400, { error: "The body is not JSON" });
  }
  const signInToken = credentials.password ?? "";
  const person = personOfToken(platform, signInToken);
  const isOwn =
    person !== undefined &&
    person.email === credentials.email?.trim().toLowerCase() &&
    platform.signInTokens.get(signInToken)?.id === credentials.uid;
  if (!isOwn) return answer(response, 401, { error: "Sign in again" });

  const token = randomBytes(32).toString("hex");
  platform.sessions.set(token, { personId: person.id, signInToken, expiresAt: Date.now() + sessionLifetime });
  person.lastSignInAt = new Date().toISOString();
  if (credentials.transport === "cookies") {
    response.setHeader("Set-Cookie", `session=${token}; Path=/; HttpOnly; SameSite=Lax`);
  } else {
    response.setHeader("Set-Authorization", token);
    response.setHeader("Set-Refresh-Token", randomBytes(16).toString("hex"));
  }
  answer(response, 200, { meta: { session: { userId: person.id } } });
}

/** Ends the session with the sign-in token that opened it, and the other sessions of that token. */
function signOut(platform: Platform, token: string): boolean {
  const signInToken = platform.sessions.get(token)?.signInToken;
  if (signInToken === undefined) return false;
  platform.signInTokens.delete(signInToken);
  for (const [id, session] of platform.sessions) {
    if (session.signInToken === signInToken) platform.sessions.delete(id);
  }
  return true;
}

export function handleSession(
  platform: Platform,
  request: IncomingMessage,
  body: Buffer,
  response: ServerResponse,
) {
  if (request.method === "POST") return signIn(platform, body, response);
  if (request.method === "DELETE") {
    const result = signOut(platform, sessionToken(request));
    response.setHeader("Set-Cookie", "session=; Path=/; Max-Age=0");
    return answer(response, result ? 200 : 401, { result });
  }
  const person = signedInPerson(platform, request);
  answer(response, 200, { meta: { session: person ? { userId: person.id } : null } });
}
