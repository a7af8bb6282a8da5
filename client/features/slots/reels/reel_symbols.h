#pragma once

#include <vector>

#include "client/features/bonuses/reel_reward_data.h"
#include "engine/assets/asset_field.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"

namespace qs::slots {

using bonuses::ReelRewardData;

struct ReelSymbolData {
  int PositionOnReel = 0;
  int SymbolId = 0;        // n picks the n-th win image; 0 or less is a losing symbol
  int RandomSymbolId = 0;  // the index of the losing image
  ReelRewardData RewardData;

  bool IsWin() const { return SymbolId > 0; }
};

// The symbols that must land on one reel.
using ReelWinResult = std::vector<ReelSymbolData>;

struct SymbolViewData;

// The parts of a symbol's template.
class SlotMachineSymbolProperties final : public Component {
 public:
  Ref<Image> SymbolImage{"SymbolImage"};
  Ref<Text> CoinsAmountText{"CoinsAmountText"};
  Ref<Text> GemsAmountText{"GemsAmountText"};
  Ref<GameObject> GemsContainer{"GemsContainer"};

  void SetupSymbolVisuals(const SymbolViewData& symbol, bool alwaysShowText);
};

struct SymbolDefinition {
  Asset<const qs::Sprite> Sprite{"Sprite"};
  Setting<bool> HasText{"HasText"};  // shows its amounts while it spins
  TemplateRef<SlotMachineSymbolProperties> WinTemplate{"WinTemplate"};
};

// Refers into the provider and the symbol that it was made from.
struct SymbolViewData {
  const SymbolDefinition& Definition;
  const ReelRewardData& RewardData;
  qs::Color Color;
};

// The pictures of one reel.
class SymbolViewDataProvider final : public Component {
 public:
  RecordList<SymbolDefinition> WinImages{"WinImages"};
  RecordList<SymbolDefinition> LoseImages{"LoseImages"};
  Setting<Color> LoseSymbolColor{"LoseSymbolColor"};

  // An id past the last image gets the last one. Throws if there is no image of the symbol's kind.
  SymbolViewData GetSymbolViewData(const ReelSymbolData& symbol) const;
};

}  // namespace qs::slots
