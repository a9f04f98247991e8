import LoadFailed from "../../ui/components/LoadFailed";

export default function NotLoaded() {
  return <LoadFailed onRetry={() => window.location.reload()} />;
}
