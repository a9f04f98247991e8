import { AppEvent } from "../support/events/AppEvent";

/** An org's data was applied; also sent again for the same org when its data was refreshed. Carries the org id. */
export const orgStarted = new AppEvent<string>("orgStarted");

/** The signed-in person's session is complete. Carries the org id. */
export const sessionLoaded = new AppEvent<string>("sessionLoaded");

/** What changed of the orgs and groups to which the person belongs: names of orgs, and whether the groups did. */
export type MembershipChange = { ended?: string; joined?: string; hasNewGroups?: boolean };

/** An admin has let the person in or out, or moved them. What the client knows of it is new already. */
export const membershipChanged = new AppEvent<MembershipChange>("membershipChanged");

/** The server has said no to a question or a change. */
export const requestRefused = new AppEvent("requestRefused");

/**
 * Whatever holds data of the person who was signed in empties itself now. What is stored on the device stays, unless
 * `personForgotten` came first: another tab may be at work on it, or the server only wants a new PIN.
 */
export const signedOut = new AppEvent("signedOut");

/** The person has signed out here, or somebody else signs in: what is stored of them on the device goes. */
export const personForgotten = new AppEvent("personForgotten");
