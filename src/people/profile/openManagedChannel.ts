import { AppContext } from "../../core/server/AppContext";
import { GraphClient } from "../../core/server/GraphClient";
import { graphql } from "../../core/server/graphql";
import { EventBus } from "../../core/support/EventBus";

const initiateManagedChannel = graphql(`
  mutation initiateManagedChannel($org: Uuid!, $channelId: Uuid!, $userId: Uuid!) {
    initiateManagedChannel(org: $org, channelId: $channelId, userId: $userId) {
      result
      id
      records
      error
    }
  }
`);

/** Opens the channel that a template provides for a user, and goes there. */
export async function openManagedChannel(templateId: string, userId: string): Promise<void> {
  const client = GraphClient.Instance;
  const { data } = await client.mutate({
    mutation: initiateManagedChannel,
    variables: { org: client.org, channelId: templateId, userId },
  });
  const channelId = data?.initiateManagedChannel?.id;
  if (!channelId) throw new Error(`Refused: ${JSON.stringify(data)}`);
  EventBus.send(EventBus.SystemNavigate, `/${AppContext.orgId}/chat/${channelId}`);
}
