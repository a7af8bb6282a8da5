/*
 * Checks the lobby's deal button from the arrival of an offer to its tap or expiry. The fixture
 * puts a default look into the view's template, registers two downloadable ones and opens the
 * view; from then on the tests change the fake deals menu and look at what the screen holds.
 * Downloads can be held back and finished later, which exposes results that arrive too late. The
 * animators get one state per trigger, so a test can read which animation was asked for.
 */
#include "client/features/lobby/offers/test/offers_stage.h"
#include "client/features/lobby/offers/ui/deal_button_view.h"
#include "engine/testing/log_lines.h"

namespace qs::lobby {
namespace {

using testing::HasSubstr;
using testing::StartsWith;

class DealButtonTest : public testing::Test {
 protected:
  DealButtonTest() {
    // The default look is part of the template and must be set before Show opens the screen.
    // Bundles can still be added afterwards, as several tests do.
    _stage.Prepare<DealButtonView>().DefaultTemplate.Set(Look("Default"));
    _stage.Remote->Bundles["dealbuttonsassets/summer"]["summer_inlobby"] = Look("Summer");
    _stage.Remote->Bundles["dealbuttonsassets/winter"]["winter_inlobby"] = Look("Winter");
    _view = &_stage.Show<DealButtonView>();
  }

  // Its time-low notification is wired to a helper with an animator of its own.
  template <class Kind = DealButtonVariant>
  static std::shared_ptr<GameObject> Look(const std::string& name) {
    const std::shared_ptr<GameObject> look = GrowTemplate(ComponentType::Of<Kind>(), name);
    // Asking for the base type also finds a DealButtonInSlotVariant, so the wiring below serves
    // both kinds of look.
    DealButtonVariant& variant = *look->Get<DealButtonVariant>();
    // A trigger left out of this list has no state to lead to, and IsIn could not tell that it had
    // fired.
    FollowTriggers(*variant.ButtonAnimator, {"Start_Trigger", "StartInSlot_Trigger", "Alert_Trigger",
                                             "PressedDown_Trigger", "PressedUp_Trigger"});
    GameObject& helper = look->AddChild("Helper");
    FollowTriggers(helper.Add<Animator>(), {"TimeLow_Trigger"});
    helper.Add<DealButtonLowTimeAnimationHelper>();
    BoundCall& call = variant.TimeLowNotification.Add();
    call.Target = &helper;
    // The method is bound by its name in a string, so the compiler does not notice when the
    // helper's method is renamed.
    call.Call = "SetLowTimeAnimationTrigger";
    return look;
  }

  std::vector<std::string> Looks() {
    std::vector<std::string> names;
    for (const auto* each : _stage.All<DealButtonVariant>()) names.push_back(each->Name());
    return names;
  }
  // Goes through Only, so it runs a frame and throws unless exactly one look is up. The tests call
  // it afresh because an update can replace the button and leave an old reference dangling.
  DealButtonVariant& Variant() { return _stage.Only<DealButtonVariant>(); }
  bool IsIn(AnimatorHash state) { return Variant().ButtonAnimator->CurrentState().Name == state; }
  Animator& LowTime() { return *_stage.Only<DealButtonLowTimeAnimationHelper>().Owner().Get<Animator>(); }
  bool IsTimeLow() { return LowTime().CurrentState().Name == AnimatorHash("TimeLow_Trigger"); }

  OffersStage _stage;
  const LogLines _warnings{LogLevel::Warn};
  FakeDealsMenu& _deals = _stage.Deals;
  DealButtonView* _view = nullptr;
};

TEST_F(DealButtonTest, ShowsOnlyForASingleLiveOfferWithAPopup) {
  // Look is the start of the expected name, or null when no button may appear. A blank asset id
  // counts as none, and the banner_variable_crm method gets the default look although it names an
  // asset.
  const struct {
    std::string Method;
    int Seconds;
    const char* Look;
  } cases[] = {
      {ImageBanner(), 60, "Default"},
      {ImageBanner("  "), 60, "Default"},
      {ImageBanner("summer"), 60, "Summer"},
      {R"({"type": "banner_variable_crm", "button_asset_id": "summer"})", 60, "Default"},
      {ImageBanner(), 0, nullptr},
      {DirectBanner(UiTarget("rolling_offer")), 60, nullptr},
      {R"({"type": "image_popup"})", 60, nullptr},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(each.Method);
    const auto item = _deals.Add("a", each.Method, TimeSpan::FromSeconds(each.Seconds));
    EXPECT_EQ(item->TimesShown, each.Look ? 1 : 0);
    if (each.Look) {
      EXPECT_THAT(Looks(), ElementsAre(StartsWith(each.Look)));
      EXPECT_TRUE(_view->Decoration->IsActive());
      EXPECT_TRUE(Variant().ReelAnimationView->CanUpdateReels());
      // A second offer, even a valid one, takes the button away, because it shows only while the
      // offer is the single one.
      _deals.Add("b", ImageBanner());
    }
    EXPECT_THAT(Looks(), IsEmpty());
    EXPECT_FALSE(_view->Decoration->IsActive());
    // Both offers go, so that the next case starts with an empty menu.
    _deals.Remove("a");
    _deals.Remove("b");
  }
  // One request for the whole table: neither the blank id nor the id on the banner_variable_crm
  // method starts a download.
  EXPECT_THAT(_stage.Remote->Requested, ElementsAre("lobbywidgets/dealbuttonsassets/summer"));
}

TEST_F(DealButtonTest, FallsBackWhenTheCampaignsButtonIsBroken) {
  // No bundle is registered for this id, so the download fails. The asset name in the warning is
  // the id with "_inlobby" appended.
  _deals.Add("a", ImageBanner("lost"));
  EXPECT_THAT(Looks(), ElementsAre(StartsWith("Default")));
  EXPECT_THAT(_warnings(), ElementsAre(HasSubstr("Deal Button loading for lost_inlobby in bundle lost failed")));

  // Here the download succeeds but the object holds no deal button, which also leads to the
  // default look.
  _stage.Remote->Bundles["dealbuttonsassets/odd"]["odd_inlobby"] = Make<GameObject>("NoButton");
  _deals.Add("a", ImageBanner("odd"));
  EXPECT_THAT(Looks(), ElementsAre(StartsWith("Default")));

  // Indexing the map is enough to create a bundle without assets. Unlike the two cases above, this
  // one leaves no button at all, not even the default.
  _stage.Remote->Bundles["dealbuttonsassets/empty"];
  _deals.Add("a", ImageBanner("empty"));
  EXPECT_THAT(Looks(), IsEmpty());
}

TEST_F(DealButtonTest, ALateDownloadShowsOnlyTheCurrentOfferAndOnlyOnce) {
  // Downloads are held before the offer is added, so the request for the summer look is still
  // pending while the given action runs. Removing the offer first makes each call start without a
  // button.
  const auto finishAfter = [&](const std::function<void()>& meanwhile) {
    _deals.Remove("a");
    _stage.Remote->HoldDownloads();
    _deals.Add("a", ImageBanner("summer"));
    meanwhile();
    _stage.Remote->FinishDownloads();
    return Looks();
  };
  EXPECT_THAT(finishAfter([&] { _deals.Remove("a"); }), IsEmpty());
  EXPECT_THAT(finishAfter([&] { _deals.CrmItemsUpdated(); }), ElementsAre(StartsWith("Summer")));
  EXPECT_THAT(finishAfter([&] { _deals.Add("a", ImageBanner("winter")); }), ElementsAre(StartsWith("Winter")));
  EXPECT_THAT(finishAfter([&] { _deals.Add("a", ImageBanner()); }), ElementsAre(StartsWith("Default")));
  // A reset of the models while the download is pending must also keep its result off the screen.
  EXPECT_THAT(finishAfter([&] { _stage.ResetModels(); }), IsEmpty());

  _deals.Add("a", ImageBanner("summer"));
  _view->CreateDefaultDealButton();
  EXPECT_THAT(Looks(), ElementsAre(StartsWith("Default"))) << "a new button replaces the old one";

  // This download would fail with a warning, as in the fallback test, but the screen closes before
  // it finishes. Neither that failure nor the offer added after closing may log anything.
  _stage.Remote->HoldDownloads();
  _deals.Add("a", ImageBanner("lost"));
  _stage.CloseScreen();
  _deals.Add("a", ImageBanner());
  _stage.Remote->FinishDownloads();
  EXPECT_THAT(_warnings(), IsEmpty());
}

TEST_F(DealButtonTest, CountsDownAndGoesWhenTheOfferExpires) {
  const auto item = _deals.Add("a", ImageBanner());
  EXPECT_TRUE(Variant().TimerContainer->IsActive());
  EXPECT_EQ(_stage.TextOf(Variant().TimeDisplay), "03:00:00");
  // The button reads the time left again within a quarter of a second, so the display jumps from
  // three hours to two.
  item->Left = TimeSpan::FromHours(2);
  _stage.Wait(0.25f);
  EXPECT_EQ(_stage.TextOf(Variant().TimeDisplay), "02:00:00");
  item->Left = {};
  _stage.Wait(0.25f);
  EXPECT_THAT(Looks(), IsEmpty());

  _deals.Add("a", ImageBanner(), crm::kNeverExpires);
  _stage.Wait(1);
  EXPECT_FALSE(Variant().TimerContainer->IsActive());

  // Its number of ticks does not fit an int.
  const auto lasting = _deals.Add("a", ImageBanner(), TimeSpan::FromDays(10'000));
  _stage.Wait(1);
  lasting->Left = {};
  _stage.Wait(0.25f);
  EXPECT_THAT(Looks(), IsEmpty());
}

TEST_F(DealButtonTest, AlertsEveryMinuteAndWarnsOnceWhenAnHourIsLeft) {
  // Counted from the start, 59 seconds bring no alert and 61 do. After 69 seconds 3601 are left
  // and there is no warning yet; after 71 there are 3599, just under the hour.
  const auto item = _deals.Add("a", ImageBanner(), TimeSpan::FromSeconds(3600 + 70));
  _stage.Wait(59);
  EXPECT_TRUE(IsIn("Start_Trigger"));
  _stage.Wait(2);
  EXPECT_TRUE(IsIn("Alert_Trigger"));
  _stage.Wait(8);
  EXPECT_FALSE(IsTimeLow());
  _stage.Wait(2);
  EXPECT_TRUE(IsTimeLow());

  // Clears the state left by the first warning, so that a second one would show. None comes,
  // although only 30 minutes are left, because this button has already warned.
  LowTime().Rebind();
  item->Left = TimeSpan::FromMinutes(30);
  _stage.Wait(1);
  EXPECT_FALSE(IsTimeLow());

  _deals.CrmItemsUpdated();
  _stage.Step(2);
  EXPECT_TRUE(IsTimeLow()) << "a new button warns at once";
}

TEST_F(DealButtonTest, OnlyTheLobbysLookAnimatesAPressAndTheLastHour) {
  const auto press = [&](AnimatorHash whileDown, AnimatorHash afterwards) {
    PointerEvent touch;
    Variant().OnPointerDown(touch);
    _stage.Step(2);
    EXPECT_TRUE(IsIn(whileDown));
    Variant().OnPointerUp(touch);
    _stage.Step(2);
    EXPECT_TRUE(IsIn(afterwards));
  };
  _deals.Add("a", ImageBanner());
  press("PressedDown_Trigger", "PressedUp_Trigger");

  // Delivers an in-slot variant under a lobby asset name, so the lobby view shows it. With 30
  // minutes left the ordinary look would warn, and a press would move its animator out of the
  // starting state; this one does neither.
  _stage.Remote->Bundles["dealbuttonsassets/slot"]["slot_inlobby"] = Look<DealButtonInSlotVariant>("InSlot");
  _deals.Add("a", ImageBanner("slot"), TimeSpan::FromMinutes(30));
  _stage.Wait(1);
  press("StartInSlot_Trigger", "StartInSlot_Trigger");
  EXPECT_FALSE(IsTimeLow());
}

TEST_F(DealButtonTest, MarksTheOfferOnceAndOpensItOnEveryTap) {
  _deals.Add("a", ImageBanner());
  _stage.Tap(Variant().DealButton);
  _stage.Tap(Variant().DealButton);
  EXPECT_THAT(_deals.Calls, ElementsAre("seen a", "open a", "open a"));
}

}  // namespace

}  // namespace qs::lobby
