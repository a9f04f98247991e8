import { expect, test, vi } from "vitest";
import { Refusal } from "../../core/server/Refusal";
import { UserService } from "../../people/users/UserService";
import { ResourceAvailabilityService } from "./ResourceAvailabilityService";

const windows = [
  { name: "Coaching hours", query: "given groups [coaches]" },
  { name: "The couch", query: null },
  { name: "Half-written", query: "given" },
];

test.each([
  { booked: ["coach"], open: ["Coaching hours"] },
  { booked: ["somebody"], open: ["Coaching hours", "The couch", "Half-written"] },
])("$booked can be booked at $open", async ({ booked, open }) => {
  const service = new ResourceAvailabilityService();
  vi.spyOn(service, "queryNoCache").mockResolvedValue({ data: { resourceAvailability: windows } } as never);
  vi.spyOn(UserService.Instance, "userQuery").mockImplementation(async (query) => {
    if (query === "given") throw new Refusal("Can't be read");
    return { data: { users: { entries: [{ id: "coach" }] } } } as never;
  });
  expect((await service.hoursOf(booked)).map(({ name }) => name)).toEqual(open);
});

test("no hours are offered as long as nobody knows whose they are", async () => {
  const service = new ResourceAvailabilityService();
  vi.spyOn(service, "queryNoCache").mockResolvedValue({ data: { resourceAvailability: windows } } as never);
  vi.spyOn(UserService.Instance, "userQuery").mockRejectedValue(new Error("Offline"));
  await expect(service.hoursOf(["coach"])).rejects.toThrow("Offline");
  expect(await service.hoursOf([])).toEqual(windows);
});
