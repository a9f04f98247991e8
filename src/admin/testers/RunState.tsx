import LoadingSpinner from "../../ui/loading/LoadingSpinner";

/** Stands for a result that isn't there: the question is on its way, or the server said why not. */
export default function RunState({ isRunning, error }: { isRunning: boolean; error?: string }) {
  if (isRunning) return <LoadingSpinner sending />;
  return error ? (
    <p role="alert" className="query-error">
      {error}
    </p>
  ) : null;
}
