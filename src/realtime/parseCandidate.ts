/**
 * Splits an ICE candidate line at its spaces into typed fields: eight have fixed places, and after
 * them come pairs of name and value.
 */
type ParsedCandidate = {
  foundation: string;
  component: string;
  protocol: string;
  priority: number;
  ip: string;
  port: number;
  type: string;
  relatedAddress?: string;
  relatedPort?: number;
  tcpType?: string;
};

/** Reads an ICE candidate line, with or without "a=" before it. Fails on a line that holds none. */
export function parseCandidate(line: string): ParsedCandidate {
  const fields = line.slice(line.startsWith('a=candidate:') ? 12 : 10).split(' ');
  const [foundation = '', component, protocol, priority = '', ip = '', port = '', , type = ''] = fields;
  if (component === undefined || protocol === undefined) throw new Error('Not an ICE candidate');

  // Only component and protocol are required. A missing priority or port is parsed from '' and
  // becomes NaN.
  const candidate: ParsedCandidate = {
    foundation,
    component,
    protocol: protocol.toLowerCase(),
    priority: Number.parseInt(priority, 10),
    ip,
    port: Number.parseInt(port, 10),
    type,
  };
  // The first pair has its name at 8 and its value at 9. Unknown names are passed over, as is a
  // last name without a value.
  for (let at = 8; at + 1 < fields.length; at += 2) {
    const value = fields[at + 1] ?? '';
    if (fields[at] === 'raddr') candidate.relatedAddress = value;
    else if (fields[at] === 'rport') candidate.relatedPort = Number.parseInt(value, 10);
    else if (fields[at] === 'tcptype') candidate.tcpType = value;
  }
  return candidate;
}
