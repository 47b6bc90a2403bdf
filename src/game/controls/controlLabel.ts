import type { ControlsConfig } from '@/domain/records/course';

type Label = 'DisplayLabel' | 'AimLeft' | 'AimRight' | 'PowerUp' | 'PowerDown';

/** A hole's own text for a control. Holes spell its name either way. */
export function controlLabel(config: ControlsConfig | null | undefined, name: Label) {
  const texts: Record<string, unknown> = config?.textDict ?? {};
  const label = texts[name] || texts[name.charAt(0).toLowerCase() + name.slice(1)];
  return typeof label === 'string' ? label : undefined;
}
