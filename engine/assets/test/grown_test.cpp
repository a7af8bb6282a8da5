#include "engine/assets/grown.h"

#include <gtest/gtest.h>

#include "engine/assets/asset_field.h"
#include "engine/assets/skeleton_rule.h"
#include "engine/engine.h"
#include "engine/scene/fields.h"

namespace qs {
namespace {

class Caption : public Component {};
class IBadge {
 public:
  virtual ~IBadge() = default;
};
class IGlow {
 public:
  virtual ~IGlow() = default;
};
class Badge : public Component, public IBadge {};
class BaseBar : public Component {
 public:
  virtual void Fill() = 0;
};
class Bar : public BaseBar {
 public:
  Ref<Caption> Text{"_caption"};
  void Fill() override {}
};
class StellarBar : public Bar {};
const bool kStandIns = (ComponentType::UseStandIn<BaseBar, Bar>(), ComponentType::UseStandIn<IBadge, Badge>(), true);

class Hub;
class HubRow : public Component {
 public:
  Ref<Hub> Container{"_container"};
  Ref<HubRow> Next{"_next"};
  Ref<Caption> Name{"_name"};
};

class Titles : public DataAsset {
 public:
  Setting<std::string> First{"First", "Best"};
  TemplateRef<Caption> Style{"_style"};
};

struct Offer {
  Ref<Caption> Price{"Price"};
  Ref<Caption> Icon{"Icon"};
  Setting<int> Count{"Count", 3};
};

class Hub : public Component {
 public:
  Ref<BaseBar> Progress{"_progress"};
  Ref<IBadge> New{"_new", Presence::Optional};
  Ref<IGlow> Glow{"_glow"};
  Ref<RectTransform> Place{"_place"};
  RefList<HubRow> Rows{"_rows"};
  TemplateRef<HubRow> RowTemplate{"_rowTemplate"};
  Asset<Titles> Words{"_words"};
  RecordList<Offer> Offers{"_offers"};
  Setting<std::vector<int>> Trails{"_trails"};
  RefList<BaseBar> Bars{"_bars"};
  Sibling<Caption> Own;
};

class PlainHub : public Hub {};
// The chain stops at the first call that returns false. The rule for PlainHub wins over the one
// for its base Hub, so its Bars stay empty. The finishing step sees the lists already filled: one
// bar gives Trails the value {1}.
const bool kRules = AmendSkeleton<Hub>("_bars", {.Make = &ComponentType::Of<StellarBar>(), .Count = 1}) &&
                    AmendSkeleton<PlainHub>("_bars", {.StaysEmpty = true}) &&
                    AmendSkeleton<Hub>("_offers/Price", {.StaysEmpty = true}) &&
                    FinishSkeleton<Hub>([](Hub& hub) { hub.Trails = {static_cast<int>(hub.Bars.size())}; });

class GrownTest : public testing::Test {
  std::shared_ptr<Engine> _engine = Make<Engine>();
};

TEST_F(GrownTest, GivesAViewAllItsParts) {
  const auto root = GrowTemplate<Hub>();
  const Hub& hub = *root->Get<Hub>();
  EXPECT_EQ(root->Name(), "Hub");
  EXPECT_EQ(hub.Progress.Get(), root->FindChild("_progress")->Get<Bar>());
  EXPECT_TRUE(root->FindChild("_progress/_caption")->Get<Caption>());
  EXPECT_EQ(hub.New.Get(), root->FindChild("_new")->Get<Badge>());
  EXPECT_FALSE(hub.Glow);  // an interface without a stand-in
  EXPECT_EQ(hub.Place.Get(), &root->FindChild("_place")->Rect());

  ASSERT_EQ(hub.Rows.size(), 2u);
  const HubRow& row = *hub.Rows[1];
  // List elements are named by field and index, so Rows[1] sits on "_rows1".
  EXPECT_EQ(&row.Owner(), root->FindChild("_rows1"));
  // A row's reference to the enclosing type leads back to the hub that holds it, while a reference
  // to its own type stays empty; growing a row for each row would never end.
  EXPECT_EQ(row.Container.Get(), &hub);
  EXPECT_FALSE(row.Next);
  EXPECT_TRUE(row.Name);

  // The original of a template reference stands outside the hub's tree, so it has no parent.
  EXPECT_FALSE(hub.RowTemplate.Original().Owner().Parent());
  EXPECT_EQ(*hub.Words->First, "Best");
  EXPECT_TRUE(hub.Words->Style);
  ASSERT_EQ(hub.Offers.size(), 2u);
  EXPECT_EQ(*hub.Offers[0].Count, 3);
  // A record adds no object of its own: the field name follows the record's index after a dot.
  EXPECT_EQ(&hub.Offers[1].Icon->Owner(), root->FindChild("_offers1.Icon"));
}

TEST_F(GrownTest, LetsFeaturesAmendIt) {
  const auto root = GrowTemplate<Hub>();
  const Hub& hub = *root->Get<Hub>();
  ASSERT_EQ(hub.Bars.size(), 1u);
  EXPECT_TRUE(hub.Bars[0]->Owner().Get<StellarBar>());
  EXPECT_FALSE(hub.Offers[0].Price);
  EXPECT_EQ(*hub.Trails, std::vector{1});

  const auto plain = GrowTemplate<PlainHub>();
  EXPECT_TRUE(plain->Get<Hub>()->Bars.empty());
}

TEST_F(GrownTest, LeavesOutWhatATemplateMayLackWhenMinimal) {
  // Minimal growth skips the Optional field New but still fills Progress, which is required.
  const auto root = GrowTemplate<Hub>(Growth::Minimal);
  EXPECT_FALSE(root->Get<Hub>()->New);
  EXPECT_TRUE(root->Get<Hub>()->Progress);
}

}  // namespace
}  // namespace qs
