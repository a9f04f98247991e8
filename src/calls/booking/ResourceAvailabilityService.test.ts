import { expect, test, vi } from "vitest";
import { Refusal } from "../../core/server/Refusal";
import { UserService } from "../../people/users/UserService";
import { ResourceAvailabilityService } from "./ResourceAvailabilityService";

const windows = [
  { name: "Coaching hours", query: "given groups [coaches]" },
  { name: "Evenings", query: "given users [colleague]" },
  { name: "The couch", query: null },
  { name: "Left behind", query: "given users [gone]" },
  { name: "Half-written", query: "given" },
];
const owners: Record<string, string[]> = {
  "given groups [coaches]": ["coach"],
  "given users [colleague]": ["colleague"],
};

test.each([
  { booked: ["coach"], open: [["Coaching hours"]] },
  // On a holiday, say: nobody is there in the hours of somebody else.
  { booked: ["away"], open: [["The couch", "Left behind", "Half-written"]] },
  { booked: ["coach", "colleague"], open: [["Coaching hours"], ["Evenings"]] },
  // Whoever comes along to a coach needs no hours.
  { booked: ["coach", "assistant"], open: [["Coaching hours"]] },
])("$booked can be booked at $open", async ({ booked, open }) => {
  const service = new ResourceAvailabilityService();
  vi.spyOn(service, "queryNoCache").mockResolvedValue({ data: { resourceAvailability: windows } } as never);
  vi.spyOn(UserService.Instance, "userQuery").mockImplementation(async (query) => {
    if (query === "given") throw new Refusal("Can't be read");
    return { data: { users: { entries: (owners[query] ?? []).map((id) => ({ id })) } } } as never;
  });
  const { ofEach } = await service.hoursOf(booked);
  expect(ofEach).toMatchObject(open.map((hours) => hours.map((name) => ({ name }))));
});

test("no hours are offered as long as nobody knows whose they are", async () => {
  const service = new ResourceAvailabilityService();
  vi.spyOn(service, "queryNoCache").mockResolvedValue({ data: { resourceAvailability: windows } } as never);
  vi.spyOn(UserService.Instance, "userQuery").mockRejectedValue(new Error("Offline"));
  await expect(service.hoursOf(["coach"])).rejects.toThrow("Offline");
  expect(await service.hoursOf([])).toEqual({ blackoutMask: windows });
});
