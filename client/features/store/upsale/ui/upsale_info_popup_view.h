#pragma once

#include <map>
#include <string>
#include <vector>

#include "api/payments/forward.h"
#include "client/features/store/upsale/upsale_slot_view_config.h"
#include "client/gui/widgets/localizable.h"
#include "engine/ui/button.h"
#include "engine/ui/layout_element.h"

namespace qs::store {

// A cell of the table below.
class UpsaleInfoPopupText final : public Component {
 public:
  Ref<qs::Text> Text{"Text"};
};

// The panel that lists what an offer can bring, with the chances: one column for each reel.
class UpsaleInfoPopupView final : public Component {
 public:
  static constexpr const char* NoOrbText = "No Orbs";
  static constexpr const char* OrbNameFormat = "{0} x{1}";
  static constexpr widgets::LocalizableKey CoinsKey{"POPUP:PAYMENT_UPSALE_INFO_COINS"};
  static constexpr widgets::LocalizableKey GemsKey{"POPUP:PAYMENT_UPSALE_INFO_STELLAR"};
  static constexpr widgets::LocalizableKey ZarnelKey{"POPUP:PAYMENT_UPSALE_INFO_ZARNEL"};
  static constexpr widgets::LocalizableKey RewardPackKey{"POPUP:PAYMENT_UPSALE_INFO_ORBS"};

  Event<> OrbsInfoButtonPressed;

  RefList<GameObject> MultiplierContainers{"_multiplierContainers"};  // the values of each column
  RefList<GameObject> PercentageContainers{"_percentageContainers"};  // and their chances
  RefList<widgets::Localizable> Headers{"_headers"};
  Ref<widgets::Localizable> OrbHeader{"_orbHeader"};  // replaces the last header if there are orbs
  TemplateRef<UpsaleInfoPopupText> MultiplierTextTemplate{"_multiplierTextTemplate"};
  TemplateRef<UpsaleInfoPopupText> PercentageTextTemplate{"_percentageTextTemplate"};
  Ref<LayoutElement> ScrollableContent{"_scrollableContetLayoutElement"};
  Ref<GameObject> BackgroundContent{"_backgroundContent"};
  RefList<GameObject> Backgrounds{"_backgroundRectTransforms"};  // stretched to the height of the table
  Setting<float> RowHeight{"_rowHeight", 60};
  Ref<Button> CloseButton{"_closeButton"};
  Ref<Button> OrbInfoButton{"_orbInfoButton"};

  // Call once.
  void Populate(const UpsaleSlotViewConfig& config);
  void Show() { Owner().SetActive(true); }
  void Hide() { Owner().SetActive(false); }

 private:
  struct Row {
    std::string Value;
    float Chance = 0;
  };

  void OnCreated() override;
  void OnOrbInfoClicked() { OrbsInfoButtonPressed(); }

  static std::vector<Row> ValuesOf(api::payments::IUpsaleAward& award, const payments::UpsaleOffer& offer);
  static std::vector<Row> OrbsOf(api::payments::IUpsaleAward& award, const rewards::RewardPackDropRatesList& orbs);
};

}  // namespace qs::store
