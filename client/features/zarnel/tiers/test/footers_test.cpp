/*
 * Tests two footers on a stage: the plain one directly, and the frenzy one inside a tutorial whose
 * presenter is bound next to a fake frenzy model. The first test drives the footer through its own
 * methods. The second only prepares the ticket, the texts and the template, opens the screen, and
 * reads what has reached the labels.
 */
#include <gmock/gmock.h>

#include "client/core/assets/testing/scripted_asset_bundles.h"
#include "client/core/errors/testing/recording_error_reporter.h"
#include "client/core/localisation/testing/texts.h"
#include "client/core/utils/engine/application_facade.h"
#include "client/features/rewards/testing/make_rewards.h"
#include "client/features/zarnel/testing/fake_extra_tiers_frenzy_model.h"
#include "client/features/zarnel/tiers/ui/frenzy_tutorial_presenter.h"
#include "client/gui/views/root_view.h"
#include "client/gui/views/testing/view_stage.h"
#include "client/gui/views/view_definitions.h"
#include "engine/scene/game_object.h"

namespace qs::zarnel {
namespace {

TEST(RewardsFooter, CollectsAllWhileThereIsSomethingToCollect) {
  Stage stage;
  auto& footer = stage.Open<RewardsFooterView>();
  int taps = 0;
  footer.CollectAllRewardsSelected += [&](Vector3 position) {
    EXPECT_EQ(position, footer.CollectAllButton->Owner().Rect().Position());
    ++taps;
  };
  footer.SetupSubView();
  for (const int count : {3, 0}) {
    footer.UpdateSubView(count);
    EXPECT_EQ(stage.TextOf(footer.AmountLabel), std::to_string(count));
    EXPECT_EQ(footer.Bubble->IsActive(), count > 0);
    footer.CollectAllButton->Click();
    // The tap at count 3 raises this to 1. At count 0 the button is not interactable, so the
    // second click must leave it at 1.
    EXPECT_EQ(taps, 1);
  }
}

class FrenzyScreen final : public views::RootView {
 public:
  Ref<FrenzyTutorialSubview> Tutorial{"_tutorial"};
};

// An absent value stays absent in the item and does not become 0, so a case can cover a multiplier
// without a number.
std::shared_ptr<rewards::IUncollectedReward> TicketPart(const char* name, std::optional<double> value) {
  api::shared::AllocatedItem item;
  item.ExternalName = name;
  item.Value = value;
  return rewards::samples::Uncollected(rewards::samples::Item(std::move(item)));
}

TEST(FrenzyTutorial, ShowsWhatTheTicketGives) {
  // A multiplier of 1.5 is an increase of 0.5, thus 50%. The 0.4% of 1.004 shows as 0%, as does a
  // missing value, and neither is an error; the ticket with coins and no multiplier must give one
  // report.
  struct {
    std::vector<std::shared_ptr<rewards::IUncollectedReward>> Ticket;
    const char* Increase;
    std::size_t Errors;
  } const cases[] = {
      {{TicketPart("frenzy_active", 3.0), TicketPart("frenzy_multiplier", 1.5)}, "Rewards +50%", 0},
      {{TicketPart("frenzy_multiplier", 1.004)}, "Rewards +0%", 0},
      {{TicketPart("frenzy_multiplier", std::nullopt)}, "Rewards +0%", 0},
      {{TicketPart("frenzy_active", 3.0), rewards::samples::Uncollected(rewards::samples::Coins())}, "Rewards +0%", 1},
  };
  for (const auto& each : cases) {
    views::ViewStage stage;
    utils::ApplicationFacade::Instance().LocalizationManager = localisation::MakeTexts({{"INCREASE", "Rewards +{0}"}});
    const auto frenzy = Make<FakeExtraTiersFrenzyModel>();
    frenzy->Ticket = each.Ticket;
    stage.Container().Instance(frenzy).AsAllInterfaces();
    stage.Presenters().Bind<FrenzyScreen, views::BasePresenter<FrenzyScreen>>();
    stage.Presenters().Bind<FrenzyTutorialSubview, FrenzyTutorialPresenter>();

    const auto screen = GrowTemplate<FrenzyScreen>();
    // Set on the template before it goes into the bundle, so that the screen opened from there
    // carries the key.
    screen->Get<FrenzyScreen>()->Tutorial->Footer->RewardsIncreaseText->TranslationKey = "INCREASE";
    const auto& as = views::ViewDefinitions::ProfileView;
    stage.Bundles().Add(as->LandscapeAssetPath, screen);
    const auto& footer = *stage.OpenView<FrenzyScreen>(as).Tutorial->Footer;
    EXPECT_EQ(stage.TextOf(footer.RewardsIncreaseText), each.Increase);
    EXPECT_EQ(stage.TextOf(footer.Timer), "00:01:30");
    EXPECT_EQ(stage.Errors().Reports.size(), each.Errors);
  }
}

}  // namespace
}  // namespace qs::zarnel
