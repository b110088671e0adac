#pragma once

#include <string>
#include <vector>

namespace game {

// Testers' actions round the cat's wardrobe.
void GainPieces(const std::vector<std::string>& arguments);
void WearPiece(const std::vector<std::string>& arguments);
void GainKeys(const std::vector<std::string>& arguments);
void OpenBox(const std::vector<std::string>& arguments);
void DrawBoxes(const std::vector<std::string>& arguments);  ///< only to see the odds
void PrintDecorations();                                    ///< what is worn and what it brings

}  // namespace game
