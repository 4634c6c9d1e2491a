#pragma once

struct Config;

// The server's settings of the prediction, under their names there. Buffers and delays count ticks.
struct PredictionSettings {
  static PredictionSettings Of(const Config& config);

  int snapshotInterval = 3;  // between two snapshots
  int cspRdnInp = 5;         // of my newest inputs in each message

  // How far a snapshot may be ahead of the client's clock.
  int cspMinSnpBuff = 3;
  int cspMaxSnpBuff = 10;
  bool isAutoSnapshotBufferEnabled = true;
  bool isSnapshotReducerEnabled = true;
  int cspSnpBadDvtLimit = 30;
  int cspMaxNgtSnp = 5;
  int cspMinAnomalyDvt = 5;
  int cspMaxDvtSnp = 5;
  int cspCumDvtThrs = 1;

  // How many of my inputs the server should have in stock.
  int cspMinInpBuff = 2;
  int cspMaxInpBuff = 10;
  bool isAutoInputBufferEnabled = true;

  int cspMaxInputDelay = 5;
  bool isDifferentInputControlEnabled = true;
};
