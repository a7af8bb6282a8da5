#pragma once

#include <string>
#include <utility>
#include <vector>

#include "engine/assets/asset_field.h"
#include "engine/ui/text.h"

namespace qs::daily_spin {

class SupremSpinOddsInfoItem final : public Component {
 public:
  Ref<Text> Label{"text"};

  void Configure(const std::string& text) { Label->SetText(text); }
};

// Lists the multipliers of the supreme wheel beside their odds.
class SupremeSpinOddsInfoContainer final : public Component {
 public:
  Ref<GameObject> MultiplierContainer{"MultiplierContainer"};
  TemplateRef<SupremSpinOddsInfoItem> MultiplierItem{"MultiplierItem"};
  Ref<GameObject> ProbabilitiesContainer{"ProbabilitiesContainer"};
  TemplateRef<SupremSpinOddsInfoItem> ProbabilityItem{"ProbabilityItem"};

  // Adds rows to those that are there. The odds are in percent.
  void ConfigureTable(const std::vector<std::pair<int, double>>& multiplierProbabilities);

 private:
  static void SetTableColumn(const std::string& text, const TemplateRef<SupremSpinOddsInfoItem>& item,
                             GameObject* column);
};

}  // namespace qs::daily_spin
