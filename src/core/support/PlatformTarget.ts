export { PlatformTarget } from "./nativeShell";
