/*
 * Provides the stage on which the offer tests run. Its constructor puts the fakes into the
 * container, binds the real models by slot name, initialises the composition and enters the lobby
 * state. A test may then shape parts with Prepare, opens the screen with Show, and finds objects
 * on it with All and Only. The free functions at the end supply button templates and animators
 * whose state can be read.
 */
#pragma once

#include <gmock/gmock.h>

#include "api/init/records.h"
#include "api/shared/records.h"
#include "client/core/analytics/analytics_model.h"
#include "client/core/app/server_time_provider.h"
#include "client/core/app/testing/fake_feature_flags_model.h"
#include "client/core/app/ui_state_model.h"
#include "client/core/assets/testing/fake_asset_bundles_provider_model.h"
#include "client/core/assets/testing/scripted_asset_bundles.h"
#include "client/core/errors/testing/recording_error_reporter.h"
#include "client/core/network/data_router.h"
#include "client/core/utils/engine/engine_host.h"
#include "client/core/utils/scheduling/routine_runner.h"
#include "client/core/utils/timing/time.h"
#include "client/core/wiring/model.h"
#include "client/core/wiring/testing/composition_slot.h"
#include "client/features/lobby/offers/testing/fake_offer_features.h"
#include "client/features/lobby/offers/ui/crm_direct_offer_button_view.h"
#include "client/features/slots/player/testing/fake_unified_player.h"
#include "client/features/slots/testing/fake_game_session.h"
#include "client/features/wallet/testing/fake_wallets_model.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/root_view.h"
#include "client/gui/views/testing/view_stage.h"
#include "client/gui/views/view_definitions.h"
#include "engine/motion/animator.h"
#include "engine/motion/animator_controller.h"

namespace qs::lobby {

using testing::ElementsAre;
using testing::IsEmpty;

// Has no behaviour of its own and serves only as the root under which the tested parts hang.
class OffersScreen final : public views::RootView {};

// One object answers for the small services around the offers, so a test can move the time and
// start or end a play through the same pointer.
struct OffersSurroundings final : Object,
                                  analytics::IAnalyticsModel,
                                  app::IServerTimeProvider,
                                  slots::FakeGameSession,
                                  slots::FakeUnifiedPlayer {
  using Interfaces = TypeList<IAnalyticsModel, IServerTimeProvider, ICurrentGameSession, IUnifiedPlayer>;

  void LogIntercomHistoryOpen() override { ++ChatsLogged; }
  utils::ITime& Time() const override { return Clock; }

  int ChatsLogged = 0;
  DateTime Now{2030, 1, 1};
  // Reads Now on each call, so assigning a new Now moves the time for everything that uses this
  // clock. It is mutable because the const accessor hands out a non-const reference.
  mutable utils::Time Clock{[this] { return Now; }};
};

// A lobby that shows one part, with the real models of this folder and fakes of the features behind them.
class OffersStage : public views::ViewStage {
 public:
  OffersStage() : ViewStage({"UIStateModel"}) {
    Container().Instance(DealsMenu).AsAllInterfaces();
    Container().Instance(Around).AsAllInterfaces();
    Container().Instance(Flags).As<app::IFeatureFlagsModel>();
    Container().Instance(Wallets).As<wallet::IWalletsModel>();
    Container().Instance(Remote).As<assets::IAssetBundlesProviderModel>().Override();
    Container().Instance(Make<utils::RoutineRunner>(Canvas().Add<utils::EngineHost>())).As<utils::IRoutineRunner>();
    // The last of these slots runs the installer of the offers folder, which is where the tested
    // views get their presenters.
    for (const char* each : {"DataRouterService", "ABTestModel", "TimeManager", "AlarmScheduler", "IntercomModel",
                             "DealButtonAssetsModel"}) {
      app::BindSlot(Container(), each);
    }
    // Follows the bindings, so that the models find the fakes in the container. The state change
    // below needs the model that it resolves from there.
    Composition::Initialize(Container());
    // The root gets a plain base presenter, so what a test sees comes from the parts' own
    // presenters.
    Presenters().Bind<OffersScreen, views::BasePresenter<OffersScreen>>();
    UiState().ChangeState(app::UIState::Preloader, app::UIState::Lobby);
  }

  // The template of the part that Show opens. Change it before that.
  template <class View>
  View& Prepare() {
    const auto part = GrowTemplate<View>();
    // The root template keeps the part alive once the local pointer is gone, so the returned
    // reference remains usable.
    part->SetParent(_template.get(), Placement::Local);
    return *part->template Get<View>();
  }
  template <class View>
  View& Show() {
    // Grows the part only if nothing was prepared. After any Prepare, the view asked for must be
    // among the prepared ones, or the lookup at the end finds nothing.
    if (_template->ChildCount() == 0) Prepare<View>();
    // The template takes the place of the lobby's own asset, so opening the lobby loads it. The
    // view returned belongs to the opened screen, not to this template.
    Bundles().Add(views::ViewDefinitions::Lobby->LandscapeAssetPath, _template);
    _screen = &OpenView<OffersScreen>(views::ViewDefinitions::Lobby);
    return *_screen->Owner().GetInChildren<View>(Search::All);
  }
  void CloseScreen() {
    Views().CloseView(*_screen);
    // Closing takes some frames. The handle turns empty when the screen is destroyed, so on return
    // the screen is really gone.
    WaitUntil([&] { return !_screen; });
  }

  // Runs a frame first, so that destroyed objects are gone.
  template <class T>
  std::vector<T*> All() {
    Step();
    // Needs an open screen, as the handle is empty before Show and after CloseScreen.
    return _screen->Owner().GetAllInChildren<T>(Search::All);
  }
  // Throws unless there is exactly one.
  template <class T>
  T& Only() {
    const auto all = All<T>();
    if (all.size() != 1) throw Exception(std::to_string(all.size()) + " of " + TypeKey::Of<T>().Name());
    return *all.front();
  }

  void PublishInitData(const std::string& json) {
    Container().Get<network::IDataRouterService>().Publish<api::init::IInitData>(api::Read<api::init::InitData>(json));
  }
  void ResetModels() { Composition::Reset(Container()); }
  app::IUIStateModel& UiState() { return Container().Get<app::IUIStateModel>(); }

  // Members are initialised in the order written here and before the constructor's body, which
  // binds them. Deals must stay below DealsMenu, which it refers to.
  const FakeOfferFeatures Features{Container()};
  const std::shared_ptr<FakeDealsMenu> DealsMenu = Make<FakeDealsMenu>();
  FakeDealsMenu& Deals = *DealsMenu;
  const std::shared_ptr<OffersSurroundings> Around = Make<OffersSurroundings>();
  const std::shared_ptr<app::FakeFeatureFlagsModel> Flags = Make<app::FakeFeatureFlagsModel>();
  const std::shared_ptr<wallet::FakeWalletsModel> Wallets = Make<wallet::FakeWalletsModel>();
  const std::shared_ptr<assets::FakeAssetBundlesProviderModel> Remote = Make<assets::FakeAssetBundlesProviderModel>();

 private:
  const std::shared_ptr<GameObject> _template = GrowTemplate<OffersScreen>();
  Handle<OffersScreen> _screen;
};

// Gives the view a button template for each of the targets, named like the target.
inline void AddDirectButtons(CrmDirectOfferButtonView& view,
                             const std::map<std::string, api::crm::CrmUiElementType>& targets) {
  // Drops what an earlier call or the grown template left, so the view ends up with exactly the
  // given targets, in the order of their names.
  view.DirectOfferButtonTypes.Clear();
  for (const auto& [name, target] : targets) {
    CrmDirectOfferButtonType& type = view.DirectOfferButtonTypes.Add();
    type.Button.Set(GrowTemplate(ComponentType::Of<CrmDirectOfferButton>(), name));
    type.UiTarget = target;
  }
}

// Gives the animator a state for each trigger, so that its current state tells which trigger fired last.
inline void FollowTriggers(Animator& animator, const std::vector<std::string>& triggers) {
  const auto controller = Make<AnimatorController>();
  AnimatorController::Layer& layer = controller->Layers.emplace_back();
  // Takes index 0, so an animator that has received no trigger matches none of the trigger names.
  layer.States.push_back({.Name = "Idle", .Clip = Make<AnimationClip>()});
  for (const std::string& each : triggers) {
    // The index is read before the state is added, so it points at the state pushed on the next
    // line: the first trigger leads to 1, the second to 2. Swapping the two lines would aim each
    // transition one state too far.
    layer.FromAny.push_back({.To = layer.States.size(), .Conditions = {{.Parameter = each}}});
    layer.States.push_back({.Name = each, .Clip = Make<AnimationClip>()});
  }
  animator.Controller = controller;
}

}  // namespace qs::lobby
