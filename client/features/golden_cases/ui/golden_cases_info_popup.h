#pragma once

#include <cstdint>
#include <string>
#include <utility>
#include <vector>

#include "client/features/tutorials/journeys_tutorial.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/closable_view.h"
#include "client/gui/views/payload.h"
#include "client/gui/widgets/scrollable_pages_main_view.h"
#include "engine/ui/text.h"

namespace qs::golden_cases {

class GoldenCasesAnalyticsModel;
class GoldenCasesModel;

using PrizeOdds = std::vector<std::pair<std::int64_t, double>>;  // amounts and their chances in percent

class OddsInfoItem final : public Component {
 public:
  Ref<Text> Label{"_text"};
};

// The table of odds.
class OddsInfoContainer final : public Component {
 public:
  Ref<GameObject> Amounts{"_amountsColumn"};
  Ref<GameObject> Chances{"_chancesColumn"};
  TemplateRef<OddsInfoItem> Cell{"_oddsInfoItemTemplate"};

  void ConfigureTable(const PrizeOdds& odds);
};

// Explains the game on several pages. In the tutorial only the first one is shown.
class GoldenCasesInfoView final : public views::BaseClosableView {
 public:
  Event<int> InfoPageChanged;  // carries the page's index

  RefList<GameObject> HiddenInTutorial{"_hiddenInTutorial"};
  Ref<OddsInfoContainer> Odds{"_oddsInfoContainer"};
  Ref<widgets::ScrollablePagesMainView> Pages{"_pages"};

  // Without odds it is the tutorial.
  void Configure(const PrizeOdds& odds);
};

// Opens without a payload from the screen's info button.
class GoldenCasesInfoPresenter final : public views::BaseClosablePresenter<GoldenCasesInfoView>,
                                       public views::IPayloadReceiver<tutorials::JourneysTutorialViewModel> {
 public:
  void SetPayload(tutorials::JourneysTutorialViewModel payload) override;
  void Initialize() override;

 private:
  PrizeOdds CreateOddsList() const;
  void OnPageToggle(int index);
  void OnCloseButtonClicked();

  GoldenCasesModel& _model = Inject<GoldenCasesModel>();
  GoldenCasesAnalyticsModel& _analytics = Inject<GoldenCasesAnalyticsModel>();

  bool _isTutorialTriggered = false;
  std::string _page = "1";
  std::string _location = "reward_chase_info_button";
};

}  // namespace qs::golden_cases
