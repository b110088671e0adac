#pragma once

#include "core/data/ContentTables.h"

namespace game {

// What the packer refuses in the tables.

void CheckLevelTables(const core::ContentTables& tables);
void CheckProgressTables(const core::ContentTables& tables);
void CheckStoreTables(const core::ContentTables& tables);
void CheckSettingTables(const core::ContentTables& tables);
void CheckMediaTables(const core::ContentTables& tables);

}  // namespace game
