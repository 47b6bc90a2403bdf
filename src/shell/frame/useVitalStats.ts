import { useCallback, useRef, useState } from 'react';
import type { VitalStats } from '@/domain/records/appConfig';
import { areEqualObjects } from '@/domain/utils/objects';
import { VitalStatsAPI } from '@/services/VitalStatsAPI';

const isDown = ({ maintenanceMode, apiHealthy, dbHealthy }: VitalStats) =>
  maintenanceMode === true || apiHealthy !== true || dbHealthy !== true;

/** How the backend is. Without an answer everything stays as it was. */
export function useVitalStats() {
  const [vitalStats, setVitalStats] = useState<VitalStats | null>(null);
  const [isMaintenanceMode, setIsMaintenanceMode] = useState(false);
  const latest = useRef<VitalStats>(undefined);

  const checkVitals = useCallback(async () => {
    const answer = await VitalStatsAPI.get().catch(() => undefined);
    if (!answer?.data || areEqualObjects(answer.data, latest.current)) return;
    latest.current = answer.data;
    setVitalStats(answer.data);
    setIsMaintenanceMode(isDown(answer.data));
  }, []);

  return { vitalStats, checkVitals, isMaintenanceMode, setIsMaintenanceMode };
}
