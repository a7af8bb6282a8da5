/*
 * Sets up the stage on which the popup tests run. The constructor binds scripted versions of the
 * rewards backend, the payments and the store, and the named installers for the rest; SetUp then
 * gets the animation model and gathers its flights in _flights, where they stay until a test lands
 * them. The helpers give the player diamonds, wait for views, hold the exit of a popup and hand
 * over the events logged so far.
 */
#pragma once

#include <string>
#include <utility>

#include "client/core/assets/testing/fake_asset_bundles_provider_model.h"
#include "client/core/assets/testing/scripted_asset_bundles.h"
#include "client/core/localisation/testing/texts.h"
#include "client/core/network/api_exception.h"
#include "client/core/utils/engine/application_facade.h"
#include "client/features/account/testing/fake_user_flags_model.h"
#include "client/features/charms/uncollected_rewards_view_model.h"
#include "client/features/jackpot_tower/impl/jackpot_tower_payloads.h"
#include "client/features/jackpot_tower/testing/tower_fixture.h"
#include "client/features/rewards/uncollected/testing/collection_fixture.h"
#include "client/features/store/testing/held_store.h"
#include "client/features/store/testing/scripted_payments.h"
#include "client/features/wallet/wallet_model.h"
#include "client/features/wallet/wallets_model.h"
#include "client/gui/views/testing/slow_exit.h"
#include "client/gui/views/view_definitions.h"
#include "client/gui/views/view_layer_names.h"
#include "client/gui/views/view_manager.h"
#include "engine/assets/grown.h"

namespace qs::jackpot_tower {

struct PlainRewardLists final : Object, charms::IUncollectedRewardsViewModelFactory {
  std::shared_ptr<charms::UncollectedRewardsViewModel> CreateViewModel(rewards::RewardSeq rewards) const override {
    return std::make_shared<charms::UncollectedRewardsViewModel>(std::move(rewards));
  }
};

// A store that a test can switch off through IsDisabled and whose reload it triggers itself.
struct DiamondStore final : Object, store::HeldStore {
  bool IsPurchasesDisabled() const override { return IsDisabled; }
  bool IsDisabled = false;
};

// The popups on their layers, with the real wallets, flights and uncollected rewards.
class TowerPopupsFixture : public TowerFixture {
 protected:
  using ViewDefinitions = views::ViewDefinitions;

  TowerPopupsFixture() {
    // The facade is a single shared instance, so the texts are set anew for each test.
    utils::ApplicationFacade::Instance().LocalizationManager =
        localisation::MakeTexts({{"NEXT", "{0} in {1}"}, {"COMPONENT:DIGIT_FORMATTING_THOUSANDS_LETTER", "K"}});
    Container& container = _stage.Container();
    container.Instance(_rewards).As<api::uncollected_rewards::IRewardsApi>();
    container.Instance(Make<rewards::RewardOwners>()).AsAllInterfaces();
    container.Bind<PlainRewardLists>().As<charms::IUncollectedRewardsViewModelFactory>();
    container.Instance(Make<account::FakeUserFlagsModel>()).As<account::IUserFlagsModel>();
    container.Instance(_payments).As<payments::IPaymentsService>();
    container.Instance(_store).As<store::IStoreModel>();
    // These are bound by name; the last one is the name under which the popups' installer
    // registers itself.
    for (const char* each : {"WalletInstaller", "DiamondTradeInstaller", "UncollectedRewardsModel",
                             "CollectionAnimationModel", "RefreshUncollectedRewardsAndOrbBalanceCommand",
                             "UncollectedRewardsCollectionHelper", "JackpotTowerPopupsInstaller"}) {
      app::BindSlot(container, each);
    }
  }

  void SetUp() override {
    using effects::CollectionItemType;
    TowerFixture::SetUp();
    auto& animations = Get<effects::ICollectionAnimationModel>();
    for (const auto each : {CollectionItemType::Coins, CollectionItemType::RewardPack}) {
      animations.RegisterTarget(each, _stage.Canvas().Rect());
    }
    animations.FlyThroughPayload().OnChange += [this](effects::ICollectionAnimationModel::Payload flight) {
      // An empty payload is no flight and is skipped.
      if (flight) _flights.push_back(std::move(flight));
    };
  }

  void GiveDiamonds(std::int64_t balance) {
    GiveKeys(balance, "diamonds");
    // The displayed balance is kept apart from the real one, so without this step it could still
    // show the former value.
    Diamonds().SynchronizeDisplayBalance();
  }
  wallet::IDiamondWalletModel& Diamonds() { return Get<wallet::IDiamondWalletModel>(); }

  // Flies everything to its counter.
  void LandFlights() {
    // The list is emptied first, so a flight that starts during a landing is kept for the next
    // call and does not disturb this loop.
    for (const auto& each : std::exchange(_flights, {})) {
      Get<effects::ICollectionAnimationModel>().CompleteCollectionAnimation(each);
    }
  }
  std::int64_t CoinCounter() { return Get<wallet::IWalletsModel>().DisplayBalance(wallet::CurrencyType::Coins); }

  static std::exception_ptr TowerNotFound() {
    return std::make_exception_ptr(network::ApiException(17000, "no tower"));
  }

  bool IsOpen(const views::CataloguedView& view) {
    // Gives views time to finish opening or closing, so every check also moves the stage's time
    // on.
    _stage.Wait(1);
    return _stage.Views().IsViewOpen(*view);
  }
  // Such a popup stays on its layer until LetItGo.
  template <class View>
  void HoldExitOf(const views::CataloguedView& popup) {
    // Puts a template with a slow exit in place of the popup's own, so it must be called before
    // the popup opens.
    const auto original = GrowTemplate<View>();
    original->template Add<views::SlowExit>();
    _stage.Bundles().Add(popup->LandscapeAssetPath, original);
  }
  // Needs a popup that is in its held exit; Finish is cleared with the call, so each exit is
  // released once.
  static void LetItGo() { std::exchange(views::SlowExit::Finish, nullptr)(); }
  template <class View>
  View& Current(const char* layer) {
    // If the current view has another type, the cast throws std::bad_cast and the test fails.
    return dynamic_cast<View&>(*_stage.Layers().GetLayer(layer).CurrentView());
  }
  // Empties the record, so the next call returns only what was logged since.
  Strings TakeEvents() {
    Strings events;
    for (const auto& each : std::exchange(_analytics->Events, {})) events.push_back(each.ActionType);
    return events;
  }

  std::vector<effects::ICollectionAnimationModel::Payload> _flights;
  const std::shared_ptr<rewards::HeldRewardsApi> _rewards = Make<rewards::HeldRewardsApi>();
  const std::shared_ptr<store::ScriptedPayments> _payments = Make<store::ScriptedPayments>();
  const std::shared_ptr<DiamondStore> _store = Make<DiamondStore>();
};

}  // namespace qs::jackpot_tower
