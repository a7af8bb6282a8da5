/*
 * Turns a symbol into its picture, colour and reward, and draws that on a template instance.
 * GetSymbolViewData picks the definition by kind, and SetupSymbolVisuals sets every part each
 * time, because reels reuse the same objects for different symbols.
 */
#include "client/features/slots/reels/reel_symbols.h"

#include <algorithm>

#include "api/shared/records.h"
#include "client/core/utils/currency_format_util.h"

namespace qs::slots {
namespace {

using api::shared::RewardType;

const SymbolDefinition& GetDefinition(const RecordList<SymbolDefinition>& images, int index) {
  if (images.empty()) throw InvalidOperationException("Definition cannot be null AT ALL");
  // With 2 images, index 8 gives the last one, index 1.
  return images[std::min(static_cast<std::size_t>(index), images.size() - 1)];
}

// Empty if the position has no reward of that type.
std::string AmountText(const ReelRewardData& position, RewardType type) {
  for (const auto& reward : position.ValueRewards) {
    // The first reward of the type decides, so amounts of one type are not added up.
    if (reward->Type == type) return utils::CurrencyFormatUtil::Format(reward->Value, true);
  }
  return {};
}

}  // namespace

void SlotMachineSymbolProperties::SetupSymbolVisuals(const SymbolViewData& symbol, bool alwaysShowText) {
  SymbolImage->SetSprite(symbol.Definition.Sprite);
  SymbolImage->SetColor(symbol.Color);
  const bool hasText = symbol.Definition.HasText || alwaysShowText;
  const std::string gems = hasText ? AmountText(symbol.RewardData, RewardType::Gems) : "";
  CoinsAmountText->SetText(hasText ? AmountText(symbol.RewardData, RewardType::Coins) : "");
  GemsAmountText->SetText(gems);
  GemsContainer->SetActive(!gems.empty());
}

SymbolViewData SymbolViewDataProvider::GetSymbolViewData(const ReelSymbolData& symbol) const {
  // Win ids count from 1, so id 1 takes image 0.
  if (symbol.IsWin()) return {GetDefinition(WinImages, symbol.SymbolId - 1), symbol.RewardData, Color()};
  return {GetDefinition(LoseImages, symbol.RandomSymbolId), symbol.RewardData, LoseSymbolColor};
}

}  // namespace qs::slots
