/*
 * Spreads a CRM's products over a template's tiles, scales the template to the image, finds
 * templates by name and chooses the disclaimer.
 */
#include "client/features/crm/variable/variable_crm_template.h"

#include <algorithm>

#include "api/payments/records.h"
#include "base/log/log.h"
#include "client/features/rewards/award_extensions.h"
#include "engine/ui/layout.h"

template class qs::KnownComponent<qs::crm::VariableCrmTemplate>;
template class qs::KnownData<qs::crm::VariableCrmTemplateProvider>;

namespace qs::crm {

void VariableCrmTemplate::Initialise(const VariableCrmStoreProducts& products) {
  if (products.size() > Tiles.size()) {
    Log::Warn(this, "The template has {0} tiles, but the CRM has {1} products", Tiles.size(), products.size());
  }
  // Stops at the shorter list: with 2 tiles and 3 products, the third product is logged above but
  // not shown.
  for (std::size_t i = 0; i < std::min(products.size(), Tiles.size()); ++i) {
    Tiles[i]->Initialise(*products[i], static_cast<int>(i));
    Tiles[i]->TriggerPurchase += {this, &VariableCrmTemplate::OnPurchaseTriggered};
  }
}

// Meaningful after Initialise, since a tile reports no orb until it has shown one.
bool VariableCrmTemplate::ContainsBundles() const {
  return std::ranges::any_of(Tiles, [](const auto& each) { return each->HasBundle(); });
}

void VariableCrmTemplate::ScaleForImageContainer(const RectTransform& imageContainer, RectTransform& layoutGroup) {
  // The layout must be current before the width is read.
  RebuildLayout(layoutGroup.Owner());
  const float width = Rect().Size().X;
  // Avoids dividing by zero. An image 900 wide over a template 600 wide gives 1.5, used for both
  // axes to keep the proportions.
  if (width <= 0) return;
  const float scale = imageContainer.Size().X / width;
  Rect().SetLocalScale({scale, scale, 1});
}

const VariableCrmTemplate* VariableCrmTemplateProvider::GetTemplate(std::string_view crmInternalName) const {
  for (const auto& each : Templates) {
    // The first match wins if two entries share a name.
    if (*each->CrmInternalName == crmInternalName) return &each->Template.Original();
  }
  return nullptr;
}

void VariableCrmDisclaimers::Show(const VariableCrmStoreProducts& products, GameObject& plain,
                                  GameObject& withBonusReady) {
  // An empty product list counts as having no bonus, so it shows the plain text.
  const bool hasBonusReady = std::ranges::any_of(
      products, [](const auto& each) { return rewards::AwardExtensions::ContainsBonusReady(each->Product->Awards); });
  plain.SetActive(!hasBonusReady);
  withBonusReady.SetActive(hasBonusReady);
}

}  // namespace qs::crm
