/*
 * Tests the win popup together with the lobby handler, from the offer to the payment or the
 * failure. The fixture stores a win, enters a lobby and waits for the popup, so each test starts
 * with the popup open. Bonus requests stay pending until the test answers them, which lets it
 * check the state between the refresh and the collection.
 */
#include <gmock/gmock.h>

#include "api/shared/records.h"
#include "base/completion_source.h"
#include "client/core/app/testing/fake_catch_up.h"
#include "client/core/app/testing/fake_restart_manager.h"
#include "client/core/errors/testing/recording_error_reporter.h"
#include "client/core/network/data_router.h"
#include "client/core/wiring/testing/composition_slot.h"
#include "client/features/bonuses/timed_bonus_model.h"
#include "client/features/fly_ins/collection_animation_model.h"
#include "client/features/fly_ins/collection_animation_payload.h"
#include "client/features/rewards/allocated_items/testing/fake_allocated_items_model.h"
#include "client/features/wallet/testing/orb_sources.h"
#include "client/features/zarnel/zappy/impl/show_zappy_win_in_lobby_handler.h"
#include "client/features/zarnel/zappy/ui/coin_zappy_win_popup.h"
#include "client/gui/views/testing/view_stage.h"
#include "client/gui/views/view_definitions.h"

namespace qs::zarnel {
namespace {

using testing::ElementsAre;
using views::ViewDefinitions;

// The test answers the latest request.
struct HeldTimedBonus final : Object, bonuses::ITimedBonusModel {
  Task<> RefreshBonus(CancellationToken) override { return Ask("refresh"); }
  Task<> CollectBonus(CancellationToken) override { return Ask("collect"); }
  // Notes the request and replaces Answer with a new pending source. Answering one request can
  // thus make the next one at once, and the same line of a test then answers a different request.
  Task<> Ask(const char* what) {
    Asked.emplace_back(what);
    return (Answer = CompletionSource<>()).GetTask();
  }

  std::vector<std::string> Asked;
  CompletionSource<> Answer;
};

struct Items final : Object, rewards::FakeAllocatedItemsModel {
  using FakeAllocatedItemsModel::RemoveAllItems;
  // Only notes the name. The items given to SetItems stay, so a test that wants the label gone
  // must empty them itself.
  void RemoveAllItems(rewards::AllocatedItemType, const std::string& name) override { Removed.push_back(name); }

  std::vector<std::string> Removed;
};

struct Counters final : Object, app::FakeCatchUp {
  void ShowBalances() override { AreUpToDate = true; }

  // Tells whether the presenter took the path for a closed popup, where the balances are shown
  // without a flight of coins.
  bool AreUpToDate = false;
};

class CoinZappy : public testing::Test {
 protected:
  CoinZappy() {
    Container& container = _stage.Container();
    container.Bind<network::DataRouterService>().As<network::IDataRouterService>();
    container.Instance(_bonus).As<bonuses::ITimedBonusModel>();
    container.Instance(_counters).As<app::ICatchUp>();
    container.Instance(_items).As<rewards::IAllocatedItemsModel>();
    wallet::OrbSources::BindTo(container);
    for (const char* each : {"WalletInstaller", "CollectionAnimationModel", "PersistentStoreModel",
                             "ZappyWinMetadataStore", "OpenZappyWinConfirmationCommand"}) {
      app::BindSlot(container, each);
    }
    Composition::Initialize(container);
    Animations().RegisterTarget(effects::CollectionItemType::Coins, _stage.Canvas().Rect());
    api::shared::AllocatedItem label;
    label.ItemType = rewards::AllocatedItemType::Label;
    // The same name that the presenter removes after the payment. Once the win is in doubt, it
    // lasts only while the items have this label.
    label.InternalName = "coin_zappy";
    _items->SetItems({std::make_shared<api::shared::AllocatedItem>(label)});
    // The win must be stored before the handler is asked, or TryExecuteAction returns false and no
    // popup opens.
    Wins().AddCoinZappyWinEntry();
    EnterLobby();
    EXPECT_TRUE(_handler->TryExecuteAction());
    _stage.WaitUntil([this] { return IsOpen(); });
    _stage.Wait(1);
  }

  effects::ICollectionAnimationModel& Animations() {
    return _stage.Container().Get<effects::ICollectionAnimationModel>();
  }
  IZappyWinMetadataStore& Wins() { return _stage.Container().Get<IZappyWinMetadataStore>(); }
  // A new handler has offered nothing yet, so it stands for a new lobby and can offer the same win
  // again.
  void EnterLobby() { _handler = _stage.Container().Create<ShowZappyWinInLobbyHandler>(); }
  bool IsOpen() { return _stage.Views().IsViewOpen(*ViewDefinitions::CoinZappyWinPopup); }
  bool IsLoading() { return _stage.Find("_loadingSpinner").IsActiveInHierarchy(); }

  views::ViewStage _stage;
  const std::shared_ptr<HeldTimedBonus> _bonus = Make<HeldTimedBonus>();
  const std::shared_ptr<Counters> _counters = Make<Counters>();
  const std::shared_ptr<Items> _items = Make<Items>();
  std::shared_ptr<ShowZappyWinInLobbyHandler> _handler;
};

TEST_F(CoinZappy, IsCollectedOnceAndFliesBeforeThePopupCloses) {
  _stage.Tap("_confirmButton");
  EXPECT_TRUE(IsLoading());
  EXPECT_FALSE(_stage.CanTap("_confirmButton"));
  // Completes the refresh. The presenter then asks for the collection, which puts a new source
  // into Answer, so the next TrySetResult completes that one.
  _bonus->Answer.TrySetResult();
  EXPECT_TRUE(Wins().HasCoinZappyWinEntry()) << "the client can restart before the coins are paid";
  _bonus->Answer.TrySetResult();
  EXPECT_FALSE(Wins().HasCoinZappyWinEntry());
  EXPECT_THAT(_bonus->Asked, ElementsAre("refresh", "collect"));
  EXPECT_THAT(_items->Removed, ElementsAre("coin_zappy"));
  EXPECT_FALSE(IsLoading());
  _stage.Wait(1);
  // The coins are still flying, and only the end of their flight closes the popup.
  EXPECT_TRUE(IsOpen());
  Animations().CompleteCollectionAnimation(Animations().FlyThroughPayload().Value());
  _stage.Wait(1);
  EXPECT_FALSE(IsOpen());

  // This call finds no win and so clears the handler's mark of an earlier offer. That is why the
  // win added next is offered again in the same lobby.
  EXPECT_FALSE(_handler->TryExecuteAction());
  Wins().AddCoinZappyWinEntry();
  EXPECT_TRUE(_handler->TryExecuteAction()) << "another orb held one too";
}

TEST_F(CoinZappy, IsCollectedEvenIfThePopupIsGone) {
  _stage.Tap("_confirmButton");
  // Closes the popup while the refresh is still pending. Both requests must still be made, and the
  // presenter may no longer touch the view.
  _stage.Views().CloseCurrentViewOnLayer(ViewDefinitions::CoinZappyWinPopup->LayerId);
  _stage.Wait(1);
  EXPECT_FALSE(IsOpen());
  _bonus->Answer.TrySetResult();
  EXPECT_THAT(_bonus->Asked, ElementsAre("refresh", "collect"));
  EXPECT_FALSE(_counters->AreUpToDate);
  _bonus->Answer.TrySetResult();
  EXPECT_TRUE(_counters->AreUpToDate);
  EXPECT_FALSE(Animations().HasActiveCollectionAnimation());
}

TEST_F(CoinZappy, ClosesAfterAFailureAndReturnsInTheNextLobbyUntilItIsPaid) {
  // The rounds are: the refresh fails; the collection fails and the label stays; the collection
  // fails but the label is gone, as if the coins had been paid. The win is offered again after the
  // first two only.
  for (const auto& [isAskedFor, isPaid] : {std::pair(false, false), {true, false}, {true, true}}) {
    _stage.Tap("_confirmButton");
    // Lets the refresh succeed, so that the exception below hits the collection instead.
    if (isAskedFor) _bonus->Answer.TrySetResult();
    _bonus->Answer.TrySetException(std::make_exception_ptr(IoException("no connection")));
    EXPECT_FALSE(IsLoading());
    // Takes the reports out, so that each round counts only its own.
    const auto reports = std::exchange(_stage.Errors().Reports, {});
    ASSERT_EQ(reports.size(), 1u);
    EXPECT_EQ(reports[0].Reported.Description, "POPUP:COINZAPPYREWARD_COLLECT_ERROR");
    _stage.Wait(1);
    EXPECT_TRUE(IsOpen());
    // The popup stays open under the error until this callback closes it.
    reports[0].Callback();
    _stage.Wait(1);
    EXPECT_FALSE(IsOpen());

    EXPECT_FALSE(_handler->TryExecuteAction());
    if (isPaid) _items->SetItems({});
    EnterLobby();
    // A successful offer also opens the popup that the next round taps.
    EXPECT_EQ(_handler->TryExecuteAction(), !isPaid);
    _stage.Wait(1);
  }
}

}  // namespace
}  // namespace qs::zarnel
