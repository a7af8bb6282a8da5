/*
 * Tests the CRM tile inside an open strip: its rotation, taps, swipes and reaction to a changed
 * set of offers. A test stores offers as letters, lets the stage's time run and compares the
 * images and dots from Shown with the expected text. The fixture's handlers append taps and
 * reported changes to one string, which also proves that a plain rotation reports nothing.
 */
#include "client/features/lobby/strip/test/strip_test.h"
#include "client/features/lobby/strip/testing/offered_crm.h"
#include "engine/scene/scene.h"

namespace qs::lobby {
namespace {

class CrmTileTest : public StripTest {
 protected:
  static constexpr int kInterval = 4;
  static constexpr float kTurn = kInterval + 0.75f;  // with both fades

  CrmTileTest() {
    strip->AddCrmTile("offers", kInterval);
    // Enough games after the CRM tile for the strip to scroll it out of sight.
    strip->AddGames(20);
    view = &Open();
    view->CrmTileClicked +=
        [this](std::shared_ptr<crm::ICrmTileData> crm) { reported += "tap" + crm->OfferId() + " "; };
    view->CrmTileChanged +=
        [this](const std::string& to, const std::string& from) { reported += from + ">" + to + " "; };
  }

  // One letter for each offer.
  void Store(const std::string& offers) {
    auto& list = strip->Crms["offers"] = {};
    for (const char each : offers) {
      // A letter keeps the same object from one Store to the next, so an offer that stays in the
      // list is recognisably the same one.
      if (!crms[each]) crms[each] = std::make_shared<OfferedCrm>(std::string{each});
      list.push_back(crms[each]);
    }
    view->UpdateCrmTiles();
  }
  // The visible images, then the dots: "B .o."
  std::string Shown() {
    std::string shown;
    for (const auto* each : stage.Find("CrmTileView").GetAllInChildren<RawImage>()) shown += each->GetTexture()->Name;
    shown += ' ';
    for (const auto* each : stage.Find("CrmTileView").GetAllInChildren<CrmTileDisplayPageIndicator>()) {
      shown += each->Owner().FindChild("ActiveDot")->IsActive() ? 'o' : '.';
    }
    return shown;
  }

  Handle<GameTilesView> view;
  std::map<char, std::shared_ptr<OfferedCrm>> crms;
  std::string reported;
};

TEST_F(CrmTileTest, ASingleImageStaysAndLeavesDragsToTheStrip) {
  Store("A");
  stage.Wait(kTurn);
  EXPECT_EQ(Shown(), "A ");
  stage.Tap("CrmTileView", "button");
  stage.Drag("CrmTileView/Images", {-100, 0});
  EXPECT_EQ(reported, "tapA ");
  // With one image the drag moves the strip, so its content goes left of zero.
  EXPECT_LT(strip->ContentX(), 0);
}

TEST_F(CrmTileTest, SeveralImagesRotateWithoutAnEvent) {
  Store("ABC");
  stage.Wait(kInterval - 0.1f);
  EXPECT_EQ(Shown(), "A o..");
  // Now at 4.9 seconds, just after the first turn of 4.75. The waits in the loop are whole turns
  // and keep this distance from the fades.
  stage.Wait(1);
  for (const char* expected : {"B .o.", "C ..o", "A o.."}) {
    EXPECT_EQ(Shown(), expected);
    stage.Wait(kTurn);
  }
  // The loop's last wait has moved on from A, so the tap meets B.
  stage.Tap("CrmTileView", "button");
  EXPECT_EQ(reported, "tapB ");
}

TEST_F(CrmTileTest, RemovingAnImageKeepsTheShownOneOrGoesBackByOne) {
  const struct {
    const char* Stored;
    // Rotations before the removal. After two turns of ABC, C is shown; storing AB removes it, and
    // B before it takes its place. After no turn A is shown and has no predecessor, so storing BC
    // shows the new first image, B.
    int Turns;
    const char* Remaining;
    const char* Shown;
    const char* Next;
  } cases[] = {{"ABC", 1, "BC", "B o.", "C .o"}, {"ABC", 1, "AB", "B .o", "A o."}, {"ABC", 2, "AB", "B .o", "A o."},
               {"ABC", 0, "BC", "B o.", "C .o"}, {"AB", 1, "A", "A ", "A "},       {"AB", 1, "B", "B ", "B "},
               {"A", 0, "B", "B ", "B "}};
  for (const auto& each : cases) {
    SCOPED_TRACE(std::string(each.Stored) + " to " + each.Remaining);
    // Clears the offers of the previous case before the tiles are created again.
    strip->Crms.clear();
    view->CreateTiles(strip->Tiles);  // the view and its parts come from the pool again
    Store(each.Stored);
    stage.Wait(kTurn * static_cast<float>(each.Turns));
    Store(each.Remaining);
    EXPECT_EQ(Shown(), each.Shown);
    stage.Wait(kTurn);
    EXPECT_EQ(Shown(), each.Next);
  }
}

TEST_F(CrmTileTest, RotatesAgainWhenASecondImageReturns) {
  // The middle step leaves one image, which does not rotate; the third must start the rotation
  // again.
  for (const char* offers : {"AB", "A", "AC"}) Store(offers);
  stage.Wait(kTurn);
  EXPECT_EQ(Shown(), "C .o");
}

TEST_F(CrmTileTest, ASwipeIsReportedAndReplacesARunningFade) {
  Store("ABC");
  stage.Wait(kInterval - 0.2f);
  stage.Drag("CrmTileView/Images", {150, 0});  // ends while A fades out for B
  stage.Wait(1);
  // A swipe to the right goes back by one, and from A that wraps round to C. The swipe to the left
  // below wraps from C to A.
  EXPECT_EQ(Shown(), "C ..o");
  stage.Drag("CrmTileView/Images", {-150, 0});
  stage.Wait(1);
  EXPECT_EQ(Shown(), "A o..");
  // The first entry starts from A although its fade to B had begun.
  EXPECT_EQ(reported, "A>C C>A ");
  // With several images the tile takes the drag, so the strip stays in place.
  EXPECT_EQ(strip->ContentX(), 0);
}

TEST_F(CrmTileTest, StartsAgainFromTheStoreAfterItWasOutOfSight) {
  Store("AB");
  stage.Wait(kTurn);
  ScrollTo(-3000);
  Store("ABC");
  stage.Wait(kTurn);
  ScrollTo(0);
  // B was shown before the tile left the view, but it returns with the first offer.
  EXPECT_EQ(Shown(), "A o..");
  stage.Tap("CrmTileView", "button");
  EXPECT_EQ(reported, "tapA ");

  strip->Close();
  stage.Wait(kTurn);
  // A single root is left after a further turn, so the closed strip has left nothing else at the
  // top of the scene.
  EXPECT_EQ(stage.Engine().GetScene().Roots().size(), 1u);
}

}  // namespace
}  // namespace qs::lobby
