import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { Emitter } from "../local/Emitter";
import type { LocalTrack, VideoRoom, VideoService } from "../service/VideoService";
import { RoomConnection } from "./RoomConnection";

class FakeTrack extends Emitter {
  isStopped = false;
  isEnabled = true;
  mediaStreamTrack = { getSettings: () => ({ facingMode: "user" }) };
  constructor(readonly device: unknown) {
    super();
  }
  enable() {
    this.isEnabled = true;
  }
  disable() {
    this.isEnabled = false;
  }
  stop() {
    if (this.isStopped) return;
    this.isStopped = true;
    this.emit("stopped");
  }
  /** As the service does by itself on iPhones. */
  restart() {
    this.stop();
    this.isStopped = false;
    this.emit("started");
  }
}

class FakeParticipant extends Emitter {
  readonly published = new Set<unknown>();
  async publishTrack(track: unknown) {
    this.published.add(track);
  }
  unpublishTrack(track: unknown) {
    return this.published.delete(track) ? { track } : null;
  }
}

class FakeRoom extends Emitter {
  state = "connected";
  localParticipant = new FakeParticipant();
  disconnect() {
    this.state = "disconnected";
    this.emit("disconnected", this);
  }
}

let devices: FakeTrack[];
let nextDevice: (device: unknown) => Promise<LocalTrack>;
let room: FakeRoom;
let nextRoom: () => Promise<VideoRoom>;
const onError = vi.fn();
const service = {
  connect: () => nextRoom(),
  createLocalAudioTrack: (device: unknown) => nextDevice(device),
  createLocalVideoTrack: (device: unknown) => nextDevice(device),
} as unknown as VideoService;
let connection: RoomConnection;

const settled = () => new Promise((resolve) => setTimeout(resolve, 5));
const isAnythingOn = () => devices.some(({ isStopped }) => !isStopped);

beforeEach(async () => {
  vi.spyOn(console, "error").mockImplementation(() => {});
  vi.spyOn(console, "log").mockImplementation(() => {});
  onError.mockClear();
  devices = [];
  room = new FakeRoom();
  nextRoom = async () => room as unknown as VideoRoom;
  nextDevice = async (device) => {
    const track = new FakeTrack(device);
    devices.push(track);
    return track as unknown as LocalTrack;
  };
  connection = new RoomConnection(service, onError);
});
afterEach(() => connection.close());

test("leaving the page ends the room, the camera and the microphone", async () => {
  connection.open();
  await settled();
  await connection.connect("token");
  await settled();
  expect(room.localParticipant.published.size).toBe(2);
  connection.close();
  expect(room.state).toBe("disconnected");
  expect(isAnythingOn()).toBe(false);
});

test("what was still starting when the page was left is turned off, too", async () => {
  let arrive = (_room: VideoRoom) => {};
  nextRoom = () =>
    new Promise((resolve) => {
      arrive = resolve;
    });
  connection.open();
  const connecting = connection.connect("token");
  connection.close();
  arrive(room as unknown as VideoRoom);
  await connecting;
  await settled();
  expect(devices).toHaveLength(2);
  expect(isAnythingOn()).toBe(false);
  expect(room.state).toBe("disconnected");
});

test("a page that is opened again at once has its camera", async () => {
  connection.open();
  connection.close();
  connection.open();
  await settled();
  expect(connection.state.camera?.isStopped).toBe(false);
  expect(devices.filter(({ isStopped }) => !isStopped)).toHaveLength(2);
});

test("a camera that is allowed only after joining is published", async () => {
  const create = nextDevice;
  let allow = () => {};
  const allowed = new Promise<void>((resolve) => {
    allow = resolve;
  });
  nextDevice = async (device) => {
    await allowed;
    return create(device);
  };
  connection.open();
  await connection.connect("token");
  allow();
  await settled();
  expect(room.localParticipant.published.size).toBe(2);
});

test("the last of several cameras that were chosen is the one in use, and one that fails gives way to it", async () => {
  connection.open();
  await settled();
  const create = nextDevice;
  nextDevice = async (device) => {
    await settled();
    const { deviceId } = device as MediaTrackConstraints;
    if (deviceId === "broken") throw new Error("In use");
    return create(device);
  };
  void connection.switchTo("camera", { deviceId: "first" });
  await connection.switchTo("camera", { deviceId: "second" });
  await vi.waitFor(() => expect(connection.state.camera).toBeDefined());
  const inUse = () => devices.filter(({ isStopped }) => !isStopped).at(-1)!.device;
  expect(inUse()).toMatchObject({ deviceId: "second" });
  await connection.switchTo("camera", { deviceId: "broken" });
  expect(inUse()).toMatchObject({ deviceId: "second" });
  expect(onError).toHaveBeenCalledTimes(1);
  expect(devices.filter(({ isStopped }) => !isStopped)).toHaveLength(2);
});

test("a camera that is chosen while the one before is still on its way to the others is the one in use", async () => {
  connection.open();
  await settled();
  await connection.connect("token");
  room.localParticipant.publishTrack = () => new Promise(() => {});
  void connection.switchTo("camera", { deviceId: "first" });
  await settled();
  void connection.switchTo("camera", { deviceId: "second" });
  await settled();
  expect(connection.state.camera).toMatchObject({ device: { deviceId: "second" }, isStopped: false });
});

test("whoever refuses camera and microphone is told that nobody hears or sees them, until they allow them", async () => {
  const create = nextDevice;
  nextDevice = () => Promise.reject(new Error("Permission denied"));
  connection.open();
  await settled();
  expect([...connection.state.missing].sort()).toEqual(["camera", "microphone"]);
  nextDevice = create;
  connection.setCamera(true);
  connection.toggleMicrophone();
  await settled();
  expect(connection.state.missing).toEqual([]);
});

test("whoever loses a device during the meeting is told, and nobody who turns it off", async () => {
  connection.open();
  await settled();
  devices[0]!.stop();
  expect(connection.state.missing).toEqual(["microphone"]);
  connection.toggleMicrophone();
  const switched = connection.switchTo("camera", { deviceId: "other" });
  expect(connection.state.missing).not.toContain("camera");
  await switched;
  connection.setCamera(false);
  await settled();
  expect(connection.state.missing).toEqual([]);
});

test("a microphone that the service starts anew is heard again, and ends with the meeting", async () => {
  connection.open();
  await settled();
  await connection.connect("token");
  const [microphone] = devices;
  microphone!.restart();
  await settled();
  expect(room.localParticipant.published.has(microphone)).toBe(true);
  expect(connection.state).toMatchObject({ microphone, missing: [] });
  connection.close();
  microphone!.restart();
  expect(isAnythingOn()).toBe(false);
});

test.each([
  { act: "a device that can't be used", run: () => connection.switchTo("camera", { deviceId: "x" }) },
  { act: "a camera that doesn't flip", run: () => connection.flipCamera() },
])("$act leaves no dead picture with the others, and is said", async ({ run }) => {
  connection.open();
  await settled();
  await connection.connect("token");
  await settled();
  const { camera } = connection.state;
  const onUnpublished = vi.fn();
  room.localParticipant.on("trackUnpublished", onUnpublished);
  nextDevice = () => Promise.reject(new Error("In use"));
  await run();
  expect(room.localParticipant.published.has(camera)).toBe(false);
  expect(onUnpublished).toHaveBeenCalledTimes(1);
  expect(connection.state.camera).toBeUndefined();
  expect(onError).toHaveBeenCalledWith(expect.objectContaining({ message: "In use" }));
});

test("a muted microphone stays muted when another one takes its place", async () => {
  connection.open();
  await settled();
  connection.toggleMicrophone();
  await connection.switchTo("microphone", { deviceId: "headset" });
  expect(connection.state.microphone?.isEnabled).toBe(false);
});

test("a shared screen ends with the room", async () => {
  const screen = Object.assign(new EventTarget(), { stop: vi.fn() });
  vi.stubGlobal("navigator", {
    userAgent: "",
    mediaDevices: { getDisplayMedia: async () => ({ getTracks: () => [screen] }) },
  });
  connection.open();
  await connection.connect("token");
  await connection.shareScreen();
  expect(room.localParticipant.published.has(screen)).toBe(true);
  room.disconnect();
  expect(screen.stop).toHaveBeenCalled();
  await settled();
  expect(connection.state).toMatchObject({ room: undefined, screen: undefined });
});

test("a track that can't be published is said, unless it was turned off or the meeting left meanwhile", async () => {
  connection.open();
  await settled();
  await connection.connect("token");
  const [microphone, camera] = devices;
  camera!.stop();
  room.localParticipant.emit("trackPublicationFailed", new Error("The track was unpublished"), camera);
  expect(onError).not.toHaveBeenCalled();
  room.localParticipant.emit("trackPublicationFailed", new Error("Too many tracks"), microphone);
  expect(onError).toHaveBeenCalledOnce();
  connection.disconnect();
  room.localParticipant.emit("trackPublicationFailed", new Error("Disconnected"), microphone);
  expect(onError).toHaveBeenCalledOnce();
});

test("a screen that is taken back on its way to the others is no failure", async () => {
  const screen = Object.assign(new EventTarget(), { stop: vi.fn() });
  vi.stubGlobal("navigator", {
    userAgent: "",
    mediaDevices: { getDisplayMedia: async () => ({ getTracks: () => [screen] }) },
  });
  connection.open();
  await connection.connect("token");
  room.localParticipant.publishTrack = async () => {
    screen.dispatchEvent(new Event("ended"));
    throw new Error("The track was unpublished");
  };
  await connection.shareScreen();
  expect(onError).not.toHaveBeenCalled();
});

test("the browser asks once which screen to share, also after a double click", async () => {
  const getDisplayMedia = vi.fn(() => new Promise(() => {}));
  vi.stubGlobal("navigator", { userAgent: "", mediaDevices: { getDisplayMedia } });
  connection.open();
  await connection.connect("token");
  void connection.shareScreen();
  void connection.shareScreen();
  expect(getDisplayMedia).toHaveBeenCalledOnce();
});

test("a failed connection is said, and can be tried again", async () => {
  connection.open();
  nextRoom = () => Promise.reject(new Error("Expired"));
  await connection.connect("token");
  expect(onError).toHaveBeenCalledWith(expect.objectContaining({ message: "Expired" }));
  nextRoom = async () => room as unknown as VideoRoom;
  await connection.connect("token");
  expect(connection.state.room).toBe(room);
});
