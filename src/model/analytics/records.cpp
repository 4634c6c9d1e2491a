#include "model/analytics/records.h"

#include "model/record_table.h"

RECORD_TABLE(UserMetrics, VexoAnalyticsEvent, GlobalEventParams)
