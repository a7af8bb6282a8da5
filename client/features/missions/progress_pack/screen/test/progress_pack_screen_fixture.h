/*
 * Sets up a stage on which the pack's real views and presenters run against a fake pack model and
 * fake neighbours. The constructor first registers the fakes, then selects the real installers by
 * name and initialises the composition; services are fetched from the container only after that.
 * Tests change _pack and raise its update, tap buttons on the stage, and read the results from
 * _neighbours, _services and _flying. Flights do not land by themselves: they are collected in
 * _flying until a test completes them. The helpers wait for popups and check that loading panels
 * are begun and ended in pairs.
 */
#pragma once

#include <gmock/gmock.h>

#include <memory>
#include <string>
#include <vector>

#include "client/core/app/testing/fake_ui_state_model.h"
#include "client/core/errors/testing/recording_error_reporter.h"
#include "client/core/localisation/testing/texts.h"
#include "client/core/utils/engine/application_facade.h"
#include "client/features/charms/uncollected_rewards_view_model.h"
#include "client/features/collectables/collectables_show_wallet_collection_command.h"
#include "client/features/missions/progress_pack/mission_progress_pack_payloads.h"
#include "client/features/missions/progress_pack/screen/ui/mission_progress_pack_main_view.h"
#include "client/features/missions/progress_pack/screen/ui/mission_progress_pack_uncollected_rewards_popup.h"
#include "client/features/missions/progress_pack/testing/fake_progress_pack.h"
#include "client/features/rewards/reveal/show_reward_pack_reveal_command.h"
#include "client/features/rewards/uncollected/testing/collection_fixture.h"
#include "client/features/skins/feature_skin_asset_provider.h"
#include "client/gui/views/interaction_manager.h"
#include "client/gui/views/testing/view_stage.h"
#include "client/gui/views/view_manager.h"

namespace qs::missions {

// Serves three interfaces with one object. The view model it creates is the real type, whereas a
// reveal is only recorded and the skin is whatever the test has put into the field.
struct ProgressPackScreenServices final : Object,
                                          charms::IUncollectedRewardsViewModelFactory,
                                          rewards::IShowRewardPackRevealCommand,
                                          skins::IFeatureSkinAssetProvider {
  using Interfaces =
      TypeList<IUncollectedRewardsViewModelFactory, IShowRewardPackRevealCommand, IFeatureSkinAssetProvider>;

  std::shared_ptr<charms::UncollectedRewardsViewModel> CreateViewModel(rewards::RewardSeq rewards) const override {
    return std::make_shared<charms::UncollectedRewardsViewModel>(std::move(rewards));
  }
  bool Execute(std::shared_ptr<const rewards::RewardPacksPayload> payload, rewards::RewardPackRevealOptions) override {
    // A non-null Revealed is how the tests tell that a reveal was requested.
    Revealed = std::move(payload);
    return true;
  }
  bool TryGetSkinForAsset(const std::string& feature, const std::string&, std::shared_ptr<GameObject>& asset) override {
    // Other features get no skin, and their asset is left untouched. For the payment tile, a null
    // Skin counts as having none.
    if (feature != MissionProgressPackMainView::PaymentTileFeatureSkinName) return false;
    asset = Skin;
    return Skin != nullptr;
  }

  std::shared_ptr<const rewards::RewardPacksPayload> Revealed;
  std::shared_ptr<GameObject> Skin;
};

// The pack's screen and popups on their layers, with the real wallets and flights. The test plays the pack's model and
// lands the flights.
class ProgressPackScreenFixture : public testing::Test {
 protected:
  using Flight = effects::ICollectionAnimationModel::Payload;
  using ItemType = effects::CollectionItemType;
  using Strings = std::vector<std::string>;
  using Status = MissionObjectiveStatusType;

  ProgressPackScreenFixture() {
    // The facade is a shared instance, so the texts are set anew for each test. They cover the
    // total on the payment tile and the letter for shortened amounts.
    utils::ApplicationFacade::Instance().LocalizationManager =
        localisation::MakeTexts({{"PACK:TOTAL", "{0} coins"}, {"COMPONENT:DIGIT_FORMATTING_THOUSANDS_LETTER", "K"}});
    Container& container = _stage.Container();
    container.Instance(_router).As<network::IDataRouterService>();
    container.Instance(Make<rewards::HeldRewardsApi>()).As<api::uncollected_rewards::IRewardsApi>();
    container.Instance(Make<rewards::RewardOwners>()).AsAllInterfaces();
    container.Instance(_pack).As<IMissionProgressPackModel>();
    container.Instance(_neighbours).AsAllInterfaces();
    container.Instance(_services).AsAllInterfaces();
    container.Bind<collectables::CollectablesShowWalletCollectionCommand>()
        .As<collectables::ICollectablesShowWalletCollectionCommand>()
        .Transient();
    // Only these installers take part. The last name is the step that binds the pack's own views
    // to their presenters.
    for (const char* each : {"TimeManager", "WalletInstaller", "UncollectedRewardsModel", "CollectionAnimationModel",
                             "RefreshUncollectedRewardsAndOrbBalanceCommand", "UncollectedRewardsCollectionHelper",
                             "MissionProgressPackScreenInstaller"}) {
      app::BindSlot(container, each);
    }
    // Has to follow the registrations above and precede the calls to Flights below, which resolve
    // the model from the container.
    Composition::Initialize(container);
    // The pack's screen brings a target for diamonds. Coins get one here, covering the whole
    // canvas.
    Flights().RegisterTarget(ItemType::Coins, _stage.Canvas().Rect());
    Flights().FlyThroughPayload().OnChange += [this](Flight flight) {
      // The value can also change to an empty one, which is not a flight and is skipped.
      if (flight) _flying.push_back(std::move(flight));
    };
    // This id appears in recorded calls such as "open 7 from lobby".
    _pack->Pack->Id = 7;
  }

  template <class T>
  T& Get() {
    return _stage.Container().Get<T>();
  }
  effects::ICollectionAnimationModel& Flights() { return Get<effects::ICollectionAnimationModel>(); }
  // The amount on display, which can lag behind the wallet while coins are flying.
  std::int64_t CoinCounter() { return Get<wallet::IWalletsModel>().DisplayBalance(wallet::CurrencyType::Coins); }
  // The backend has paid the rewards before they are shown.
  void PayCoins(std::int64_t balance) {
    // Publishes a player record as the backend would, so the real wallet takes the new balance
    // from it. The value replaces the balance and is not added: 100 and then 140 means a gain of
    // 40.
    _router->Publish<api::shared::IPlayer>(api::Read<api::shared::Player>(
        R"({"currencies": [{"type": "coins", "value": )" + std::to_string(balance) + "}]}"));
  }

  static rewards::UncollectedRewardList Granted(const std::vector<std::shared_ptr<rewards::IReward>>& items) {
    rewards::UncollectedRewardList granted;
    for (const auto& each : items) granted.push_back(rewards::samples::Uncollected(each));
    return granted;
  }

  // The payload is the place the player came from.
  MissionProgressPackMainView& OpenPack() {
    return _stage.OpenView<MissionProgressPackMainView>(views::ViewDefinitions::MissionProgressPackMainView,
                                                        {.Payload = views::Payload("lobby")});
  }
  bool IsOpen(const views::CataloguedView& view) { return _stage.Views().IsViewOpen(*view); }
  bool IsPackOpen() { return IsOpen(views::ViewDefinitions::MissionProgressPackMainView); }
  // Waits until the popup can be used.
  template <class View>
  View& Popup(const views::CataloguedView& view) {
    _stage.WaitUntil([&] { return IsOpen(view); });
    _stage.Step(2);
    // Takes whatever view is current on the popup's layer. The cast to a reference throws
    // std::bad_cast if that view is of another type.
    return dynamic_cast<View&>(*Get<views::IViewManager>().GetLayer(view->LayerId).CurrentView());
  }
  bool IsLoading() { return _stage.States().GetActiveStatus(app::UIState::ShowingLoadingPanel); }
  // Whether each loading panel was ended exactly once.
  bool IsLoadingBalanced() {
    // Probes with one extra begin and end. If an earlier panel was never ended, wasIdle is false.
    // If one was ended too often, the probe is there to notice that a single begin no longer shows
    // the panel. The idle state has to be read before the probe begins.
    auto& interactions = Get<views::IInteractionManager>();
    const bool wasIdle = !IsLoading();
    interactions.BeginLoadingProcess(false);
    const bool shows = IsLoading();
    interactions.EndLoadingProcess();
    return wasIdle && shows && !IsLoading();
  }

  views::ViewStage _stage;
  const std::shared_ptr<network::DataRouterService> _router = Make<network::DataRouterService>();
  const std::shared_ptr<FakeMissionProgressPackModel> _pack = Make<FakeMissionProgressPackModel>();
  const std::shared_ptr<FakeProgressPackNeighbours> _neighbours = Make<FakeProgressPackNeighbours>();
  const std::shared_ptr<ProgressPackScreenServices> _services = Make<ProgressPackScreenServices>();
  // In the order they started. Landed flights stay in the list, so a test that counts them more
  // than once has to clear it.
  std::vector<Flight> _flying;
};

}  // namespace qs::missions
