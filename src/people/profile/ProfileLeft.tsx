import { useState } from "react";
import { UserProfileDialog } from "../../ui/embedded";
import { useFoundPlace } from "../../ui/layout/usePlaceHere";

/** Opens the profile again that lay over the screen when somebody left it, whatever had opened it. */
export default function ProfileLeft() {
  const [id, setId] = useState(useFoundPlace<string>("profile"));
  return <UserProfileDialog open={Boolean(id)} id={id} close={() => setId(undefined)} />;
}
