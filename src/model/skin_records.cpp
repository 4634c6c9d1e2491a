#include "model/skin_records.h"

#include "model/record_table.h"

RECORD_TABLE(SkinPiece, Skin, SkinExport)
