/*
 * Tests the info popup of the daily spin with its real presenter on a view stage, while the models
 * behind it are fakes. A test opens the popup through Open, clicks its buttons and reads which
 * parts are active, which analytics events were logged and which calls reached the tutorial.
 * Together the tests cover the popup without a supreme wheel, with one, and as a step of a
 * journey.
 */
#include <gmock/gmock.h>

#include "client/core/assets/testing/scripted_asset_bundles.h"
#include "client/core/wiring/testing/composition_slot.h"
#include "client/features/daily_spin/info/ui/daily_supreme_spin_tutorial_view.h"
#include "client/features/daily_spin/testing/fake_daily_spin_tutorials.h"
#include "client/features/daily_spin/testing/fake_daily_supreme_spin_analytics_model.h"
#include "client/features/daily_spin/testing/fake_daily_supreme_spin_model.h"
#include "client/features/tutorials/journeys_tutorial.h"
#include "client/features/zarnel/testing/fake_extra_tiers_v2_model.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/testing/view_stage.h"
#include "client/gui/views/view_definitions.h"
#include "client/gui/widgets/scrollable_pages_main_view.h"

namespace qs::daily_spin {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using widgets::ScrollablePagesMainView;

struct Tutorial final : Object, FakeDailySupremeSpinTutorial {};
struct Spin final : Object, FakeDailySupremeSpinModel {};
struct Analytics final : Object, FakeDailySupremeSpinAnalyticsModel {};

class InfoPopupTest : public testing::Test {
 protected:
  InfoPopupTest() {
    Container& container = _stage.Container();
    container.Instance(_tutorial).As<IDailySupremeSpinTutorial>();
    container.Instance(_model).As<IDailySupremeSpinModel>();
    container.Instance(_analytics).As<IDailySupremeSpinAnalyticsModel>();
    container.Bind<zarnel::FakeExtraTiersV2Model>().As<zarnel::IExtraTiersV2Model>();
    // Binds the presenter through the installer's slot, so the name has to match the one in
    // DailySpinInfoInstaller.
    app::BindSlot(container, "DailySpinInfoInstaller");
  }

  // A popup with two pages, as its template has them.
  static std::shared_ptr<GameObject> MakeTemplate() {
    auto root = GrowTemplate<DailySupremeSpinTutorialView>();
    const auto& view = *root->Get<DailySupremeSpinTutorialView>();
    auto& pages = root->Add<ScrollablePagesMainView>();
    // Off in the template; the first test expects it to stay off.
    pages.SetEnabled(false);
    std::vector<Handle<widgets::ScrollablePagesMainPageView>> both;
    for (const char* name : {"Cards", "OddsPage"}) {
      GameObject& page = root->AddChild(name);
      both.emplace_back(&page.Add<widgets::ScrollablePagesMainPageView>());
      both.back()->ViewAnimator = &page.Add<Animator>();
    }
    pages.PageViews = both;
    pages.PrevButton = view.PrevButton.Get();
    pages.NextButton = view.NextButton.Get();
    pages.IndicatorsContainer = &root->AddChild("Dots");
    pages.IndicatorTemplate.Set(GrowTemplate<widgets::ScrollablePagesMainPageIndicatorView>());
    return root;
  }

  DailySupremeSpinTutorialView& Open(bool isTutorialTriggered) {
    const auto& definition = views::ViewDefinitions::DailySupremeSpinTutorialSpin;
    _stage.Bundles().Add(definition->LandscapeAssetPath, MakeTemplate());
    // This flag is what separates a popup opened by the journey from one opened by the player.
    const tutorials::JourneysTutorialViewModel step{.IsTutorialTriggered = isTutorialTriggered};
    auto& view = _stage.OpenView<DailySupremeSpinTutorialView>(definition, {.Payload = views::Payload(step)});
    _stage.Step();
    return view;
  }
  // Empties the list, so the next call returns only the events logged since.
  std::vector<std::string> TakeEvents() { return std::exchange(_analytics->Events, {}); }
  // Keeps the labels in the order in which the children are found, so ElementsAre checks the order
  // of the rows too.
  static std::vector<std::string> Column(const GameObject& column) {
    std::vector<std::string> texts;
    for (const auto* each : column.GetAllInChildren<SupremSpinOddsInfoItem>()) texts.push_back(each->Label->GetText());
    return texts;
  }

  views::ViewStage _stage;
  const std::shared_ptr<Tutorial> _tutorial = Make<Tutorial>();
  const std::shared_ptr<Spin> _model = Make<Spin>();
  const std::shared_ptr<Analytics> _analytics = Make<Analytics>();
};

TEST_F(InfoPopupTest, ShowsTheCardsAloneBeforeTheSupremeWheelWasOnOffer) {
  auto& view = Open(false);
  EXPECT_FALSE(view.MultiplierCard->IsActive());
  EXPECT_FALSE(view.HiddenOnFirstStepObjects[0]->IsActive());
  EXPECT_FALSE(view.Owner().Get<ScrollablePagesMainView>()->IsEnabled());
  EXPECT_THAT(TakeEvents(), ElementsAre("DailySpinInfoButtonDisplayed 1"));
  view.CloseButton->Click();
  EXPECT_THAT(TakeEvents(), ElementsAre("DailySpinTutorialClosed 1"));
  // Closing must not claim a step, as no journey opened the popup.
  EXPECT_THAT(_tutorial->Calls, IsEmpty());
}

TEST_F(InfoPopupTest, ListsTheOddsOfTheSupremeWheelOnASecondPage) {
  _model->IsSupremeWheelOnOffer = true;
  // 0.1 + 0.2 is slightly more than 0.3 as a double, so this row checks that the label is rounded.
  // 12.5 and 60 check that no needless zeros are added.
  _tutorial->Odds = SupremeSpinTutorialConfiguration{.MultiplierProbabilities = {{10, 12.5}, {5, 0.1 + 0.2}, {2, 60}}};
  auto& view = Open(true);
  EXPECT_TRUE(view.MultiplierCard->IsActive());
  EXPECT_THAT(Column(*view.Odds->MultiplierContainer), ElementsAre("x10", "x5", "x2"));
  EXPECT_THAT(Column(*view.Odds->ProbabilitiesContainer), ElementsAre("12.5%", "0.3%", "60%"));

  view.NextButton->Click();
  _stage.Wait(1);
  EXPECT_TRUE(_stage.Find("OddsPage").IsActive());
  view.PrevButton->Click();
  _stage.Wait(1);
  EXPECT_FALSE(_stage.Find("OddsPage").IsActive());
  // Closed without a wait after the click, yet the last event names page 2: the number does not
  // depend on the page change having had time to finish.
  view.NextButton->Click();
  view.CloseButton->Click();
  // Opening, next, back, next and close give one event each, with the number of the page.
  EXPECT_THAT(TakeEvents(), ElementsAre("SupremeSpinInfoButtonDisplayed 1", "SupremeSpinInfoButtonDisplayed 2",
                                        "SupremeSpinInfoButtonDisplayed 1", "SupremeSpinInfoButtonDisplayed 2",
                                        "DailySpinTutorialClosed 2"));
  EXPECT_THAT(_tutorial->Calls, IsEmpty()) << "the journey's step is about the daily wheel";
}

TEST_F(InfoPopupTest, EndsTheJourneysStepOnlyWithItsCloseButton) {
  Open(true);
  // The same popup opened by the player logs DailySpinInfoButtonDisplayed instead, as the first
  // test shows.
  EXPECT_THAT(TakeEvents(), ElementsAre("DailySpinTutorialDisplayed 1"));
  // Leaving by the back button closes the popup but logs nothing and claims nothing, so the step
  // is not ended.
  _stage.PressBack();
  _stage.Wait(1);
  EXPECT_FALSE(_stage.Views().IsViewOpen(*views::ViewDefinitions::DailySupremeSpinTutorialSpin));
  EXPECT_THAT(_tutorial->Calls, IsEmpty());
  EXPECT_EQ(TakeEvents(), std::vector<std::string>());

  auto& view = Open(true);
  view.CloseButton->Click();
  EXPECT_THAT(_tutorial->Calls, ElementsAre("Claim"));
}

}  // namespace
}  // namespace qs::daily_spin
