/*
 * Copies the server's prediction settings out of the config by value, so a config that changes
 * later has no effect until Of is called again.
 */
#include "match_sim/prediction/prediction_settings.h"

#include "model/start/config_records.h"

PredictionSettings PredictionSettings::Of(const Config& config) {
  // Designated initializers must stand in the order in which the struct declares its fields. One
  // that is left out still compiles and silently keeps the header's default.
  return {.snapshotInterval = config.snapshotInterval,
          .cspRdnInp = config.cspRdnInp,
          .cspMinSnpBuff = config.cspMinSnpBuff,
          .cspMaxSnpBuff = config.cspMaxSnpBuff,
          .isAutoSnapshotBufferEnabled = config.IsAutoSnaphotBufferEnabled(),
          .isSnapshotReducerEnabled = config.IsSnapshotReducerEnabled(),
          .cspSnpBadDvtLimit = config.cspSnpBadDvtLimit,
          .cspMaxNgtSnp = config.cspMaxNgtSnp,
          .cspMinAnomalyDvt = config.cspMinAnomalyDvt,
          .cspMaxDvtSnp = config.cspMaxDvtSnp,
          .cspCumDvtThrs = config.cspCumDvtThrs,
          .cspMinInpBuff = config.cspMinInpBuff,
          .cspMaxInpBuff = config.cspMaxInpBuff,
          .isAutoInputBufferEnabled = config.IsAutoInputBufferEnabled(),
          .cspMaxInputDelay = config.cspMaxInputDelay,
          .isDifferentInputControlEnabled = config.IsDifferentInputControlEnabled()};
}
