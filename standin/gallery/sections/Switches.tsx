import { useState } from 'react';
import { ToggleSwitch } from '@/ui/ToggleSwitch';

export function Switches() {
  const [active, setActive] = useState('weekly');
  return (
    <ToggleSwitch activeId={active} setActiveId={setActive}>
      <ToggleSwitch.ButtonWrapper>
        <ToggleSwitch.Button id="weekly" label="Weekly" />
        <ToggleSwitch.Button id="monthly" label="Monthly" />
        <ToggleSwitch.Button id="always" label="All time" />
      </ToggleSwitch.ButtonWrapper>
    </ToggleSwitch>
  );
}
