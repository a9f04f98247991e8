export default function SystemHome() {
  return <p className="console-text">SysHome</p>;
}
