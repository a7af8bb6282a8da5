/*
 * Defines what a link can lead to: the screens as rows of the table kScreens, and the games as a
 * handler of their own. LinkedScreenHandler gives a row the interface that the redirect model
 * works with, so a new screen needs a new row and no new class. BindDeepLinkTargets binds a
 * handler for each row and the one for games, and the model later collects them from the
 * container. A handler keeps what it learned from its link, the subtype or the game id, between
 * the match and the redirect.
 */
#include "client/features/marketing/links/impl/deep_link_targets.h"

#include <string>
#include <utility>

#include "base/parse_number.h"
#include "base/text.h"
#include "client/features/collectables/collectables_model.h"
#include "client/features/collectables/open_collectables_command.h"
#include "client/features/daily_spin/daily_supreme_spin_model.h"
#include "client/features/daily_spin/open_daily_supreme_spin_command.h"
#include "client/features/golden_cases/golden_cases_model.h"
#include "client/features/golden_cases/open_golden_cases_command.h"
#include "client/features/inbox/crm_inbox_model.h"
#include "client/features/marketing/links/impl/deep_link_redirect_handler.h"
#include "client/features/missions/progress_pack/mission_progress_pack_model.h"
#include "client/features/missions/progress_pack/open_mission_progress_pack_main_view_command.h"
#include "client/features/offers/open_rolling_offer_command.h"
#include "client/features/offers/rolling_offer_model.h"
#include "client/features/piggybank/open_piggy_bank_command.h"
#include "client/features/piggybank/piggy_bank_model.h"
#include "client/features/seasons/open_seasons_view_command.h"
#include "client/features/shop/open_shop_commands.h"
#include "client/features/slots/games_storage.h"
#include "client/features/slots/slot_game_loader.h"
#include "client/features/tutorials/ftue_next_gen_model.h"
#include "client/features/tutorials/tutorial_model.h"
#include "client/features/zarnel/open_zarnel_wheel_command.h"
#include "client/features/zarnel/zarnel_wheel_model.h"
#include "client/gui/views/command_factory.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::marketing {
namespace {

using views::CommandFactory;

constexpr const char* kUnspecifiedReason = "Redirection unavailability not specified";
constexpr const char* kSourceLocation = "DeepLink";

// One row describes one screen. The functions are plain pointers, so their lambdas cannot capture
// anything and get what they need from the CommandFactory they are given. Value has to differ
// between rows, since the redirect model takes the first handler that accepts a link.
struct LinkedScreen {
  const char* HandlerName;
  const char* Value;                                      // in the link
  const char* (*FindObstacle)(CommandFactory& features);  // why the screen cannot open now, or null
  void (*Open)(CommandFactory& features, const std::string& subtype);
  DeepLinkTarget Target = DeepLinkTarget::Other;
};

// Turns a condition into the form of FindObstacle: Unless(true) is null, so the screen can open,
// and Unless(false) is the unspecified reason.
const char* Unless(bool isAvailable, const char* obstacle = kUnspecifiedReason) {
  return isAvailable ? nullptr : obstacle;
}

const LinkedScreen kScreens[] = {
    {"DeepLinkCollectablesRedirectHandler", "collectables",
     [](CommandFactory& features) {
       const auto cards = features.Get<collectables::ICollectablesModel>();
       // The availability is read after the feature check, so a disabled feature does not get as
       // far as its value.
       return Unless(cards->IsFeatureEnabled() && cards->Availability().Value()->IsAvailable());
     },
     [](CommandFactory& features, const std::string&) {
       features.Get<collectables::IOpenCollectablesCommand>()->Execute(true, "");
     }},
    {"DeepLinkCrmInboxRedirectHandler", "crm_hub",
     [](CommandFactory& features) { return Unless(features.Get<inbox::ICrmInboxModel>()->IsCrmInboxAvailable()); },
     [](CommandFactory& features, const std::string&) {
       features.Get<views::IQuellstarViewManager>()->OpenView(views::ViewDefinitions::CrmInboxMenuView);
     }},
    {"DeepLinkDailyWheelRedirectHandler", "daily_wheel",
     [](CommandFactory& features) { return Unless(features.Get<daily_spin::IDailySupremeSpinModel>()->IsSpinReady()); },
     [](CommandFactory& features, const std::string&) {
       // This screen opens only with a ready wheel, and a ready wheel holds back links to other
       // targets. The target below exempts this one, or its link could never be followed.
       features.Get<daily_spin::IOpenDailySupremeSpinCommand>()->Execute();
     },
     DeepLinkTarget::DailyWheel},
    {"DeepLinkGoldenCasesRedirectHandler", "golden_case",
     [](CommandFactory& features) {
       return Unless(features.Get<golden_cases::IGoldenCasesModel>()->IsFeatureEnabled(),
                     "Golden Cases feature is not enabled");
     },
     [](CommandFactory& features, const std::string&) {
       Spawn(features.Get<golden_cases::IOpenGoldenCasesCommand>()->Execute(kSourceLocation));
     }},
    {"DeepLinkZarnelWheelRedirectHandler", "zarnel_wheel",
     [](CommandFactory& features) {
       return Unless(features.Get<zarnel::IZarnelWheelModel>()->IsZarnelWheelEnabled(), "Zarnel Wheel not enabled");
     },
     [](CommandFactory& features, const std::string& subtype) {
       // A blank subtype such as "" or "  " becomes "general"; any other is passed on as it came.
       const std::string bonus = Trim(subtype).empty() ? "general" : subtype;
       features.Get<zarnel::IOpenZarnelWheelCommand>()->Execute(bonus, kSourceLocation, false);
     }},
    {"DeepLinkMissionProgressPackRedirectHandler", "mission_pack",
     [](CommandFactory& features) {
       const auto pack = features.Get<missions::IMissionProgressPackModel>();
       return Unless(pack->IsFeatureEnabled() && pack->HasValidProgressPack(),
                     "Mission Progress Pack feature not enabled");
     },
     [](CommandFactory& features, const std::string&) {
       features.Get<missions::IOpenMissionProgressPackMainViewCommand>()->Execute();
     }},
    {"DeepLinkMissionsRedirectHandler", "missions", [](CommandFactory&) { return Unless(true); },
     [](CommandFactory& features, const std::string&) {
       // Missions open as a part of the seasons view. The target below lets CancelMissionsRedirect
       // recognise a pending link to them.
       features.Get<seasons::IOpenSeasonsViewCommand>()->Execute(app::UIState::Missions, true);
     },
     DeepLinkTarget::Missions},
    {"DeepLinkPiggyBankRedirectHandler", "piggy_bank",
     [](CommandFactory& features) {
       if (!features.Get<piggybank::IPiggyBankModel>()->IsAvailable()) return "PiggyBank feature not available";
       // With the feature of IFtueNextGenModel on, the tutorial need not have been seen. The
       // earlier return gives an unavailable piggy bank its own reason.
       return Unless(features.Get<tutorials::IFtueNextGenModel>()->IsFeatureEnabled() ||
                         features.Get<tutorials::ITutorialModel>()->IsTutorialSeen(
                             tutorials::TutorialEvent::PiggyBankStampsIntro),
                     "PiggyBank V3 tutorial not seen yet");
     },
     [](CommandFactory& features, const std::string&) { features.Get<piggybank::IOpenPiggyBankCommand>()->Execute(); }},
    {"DeepLinkRollingOfferRedirectHandler", "rolling_offer",
     [](CommandFactory& features) {
       return Unless(features.Get<offers::IRollingOfferModel>()->IsRollingOfferEnabled(),
                     "RollingOffer feature not available");
     },
     [](CommandFactory& features, const std::string&) {
       features.Get<offers::IOpenRollingOfferCommand>()->Execute(kSourceLocation);
     }},
    {"DeepLinkShopRedirectHandler", "shop", [](CommandFactory&) { return Unless(true); },
     [](CommandFactory& features, const std::string&) { features.Get<shop::IOpenShopCommands>()->OpenDefault(); }},
};

// Makes a row of kScreens into a handler. The redirect model first calls IsCorrectHandler, then
// SetRedirectionSubtype on the handler that matched, and later CanRedirect and Redirect, so Open
// gets the subtype that was set when the handler was chosen.
class LinkedScreenHandler final : public Object, public IDeepLinkRedirectHandler {
 public:
  explicit LinkedScreenHandler(const LinkedScreen& screen) : _screen(screen) {}

  std::string Name() const override { return _screen.HandlerName; }
  DeepLinkTarget Target() const override { return _screen.Target; }
  std::string RedirectionUnavailabilityReason() const override { return _reason; }
  void SetRedirectionSubtype(std::string subtype) override { _subtype = std::move(subtype); }
  bool IsCorrectHandler(const std::string& redirectValue) override { return redirectValue == _screen.Value; }
  bool CanRedirect() override {
    const char* const obstacle = _screen.FindObstacle(_features);
    // Success leaves the old text, so the reason is that of the last refusal, or the unspecified
    // one before any.
    if (obstacle) _reason = obstacle;
    return !obstacle;
  }
  void Redirect() override { _screen.Open(_features, _subtype); }

 private:
  const LinkedScreen& _screen;
  // A soft restart ends the commands that exist, so each link needs new ones.
  CommandFactory& _features = Inject<CommandFactory>();
  std::string _subtype;
  std::string _reason = kUnspecifiedReason;
};

// Accepts links to games, such as "game_7". One handler serves all games and remembers the id of
// the last match for CanRedirect and Redirect.
class LinkedGameHandler final : public Object, public IDeepLinkRedirectHandler {
 public:
  std::string Name() const override { return "DeepLinkGameRedirectHandler"; }
  DeepLinkTarget Target() const override { return DeepLinkTarget::Game; }
  std::string RedirectionUnavailabilityReason() const override { return kUnspecifiedReason; }
  void SetRedirectionSubtype(std::string) override {}
  // Also tells the tutorials which game it is.
  bool IsCorrectHandler(const std::string& redirectValue) override {
    if (redirectValue.find("game_") == std::string::npos) return false;
    // The part after the last underscore is the id: "game_7" gives 7 and "game_book_12" gives 12,
    // while "game_book" has no number there and is refused.
    const auto gameId = TryParseNumber<int>(Split(redirectValue, '_').back());
    // The id changes only on a match, so a link to another target leaves it as it was.
    if (gameId) _games.SetRedirectGameId(_gameId = *gameId);
    return gameId.has_value();
  }
  // A well-formed id is not enough: the storage has to know the game.
  bool CanRedirect() override { return _games.GetGameDataByGameId(_gameId) != nullptr; }
  void Redirect() override { _loader.OpenGame(_gameId); }

 private:
  slots::IGamesStorage& _games = Inject<slots::IGamesStorage>();
  slots::ISlotGameLoader& _loader = Inject<slots::ISlotGameLoader>();
  int _gameId = 0;
};

}  // namespace

void BindDeepLinkTargets(Container& container) {
  // The factories capture the row by reference and may run after this function has returned. They
  // can do so because kScreens lives until the program ends.
  for (const LinkedScreen& each : kScreens) {
    container
        .BindFactory<LinkedScreenHandler>([&each](Container& from) { return from.Create<LinkedScreenHandler>(each); })
        .As<IDeepLinkRedirectHandler>();
  }
  container.Bind<LinkedGameHandler>().As<IDeepLinkRedirectHandler>();
}

}  // namespace qs::marketing
