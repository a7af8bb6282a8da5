/*
 * Checks the draw order on its own, with letters as ids. The fixture starts with the sprites A, B
 * and C, and the tests insert, move, remove and reset, then read the order back as a text through
 * PerformZDepthUpdates. The last test supplies real objects to see which depth they get and in
 * which order they are called.
 */
#include "client/features/script_rendering/frames/impl/render_list.h"

#include <gtest/gtest.h>

#include <map>
#include <memory>
#include <string>

namespace qs::script_rendering {
namespace {

struct Element final : ITranformable {
  GameObject* EngineRef() const override { return nullptr; }
  // Each call leaves a letter, so that a test can check the sequence and not just the result.
  void SetZDepth(float depth) override {
    Calls += "z";
    Depth = depth;
  }
  void CheckMaskUpdates() override { Calls += "m"; }
  void FinalizeFrame() override { Calls += "f"; }

  float Depth = 0;
  std::string Calls;
};

// The ids are letters.
class RenderListTest : public testing::Test {
 protected:
  RenderListTest() {
    for (const char each : std::string_view("ABC")) list.PushBack(Id(each), ObjectType::Sprite);
  }

  static std::uint32_t Id(char letter) { return static_cast<std::uint32_t>(letter); }

  // "ABC", and the types as "000".
  std::string Order(std::string* types = nullptr) const {
    std::string order;
    // Null means that the id has no object, so the walk changes nothing and can be repeated.
    list.PerformZDepthUpdates(-0.02f, false, [&](std::uint32_t id, ObjectType type) {
      order += static_cast<char>(id);
      if (types) *types += std::to_string(static_cast<int>(type));
      return nullptr;
    });
    return order;
  }

  RenderList list;
};

TEST_F(RenderListTest, InsertsAndMoves) {
  // Each step works on the order that the one before it left. A previous id of 0 means the front.
  // An unknown previous element, or the element itself, makes Insert return false and change
  // nothing, even if the element is already in the list.
  const struct {
    char Element;
    char Previous;
    bool IsDone;
    std::string Order;
  } steps[] = {
      {'C', 'A', true, "ACB"},  {'C', 'A', true, "ACB"},  {'A', 0, true, "ACB"},     {'B', 0, true, "BAC"},
      {'B', 'C', true, "ACB"},  {'A', 'B', true, "CBA"},  {'X', 'Q', false, "CBA"},  {'B', 'Q', false, "CBA"},
      {'B', 'B', false, "CBA"}, {'X', 'B', true, "CBXA"}, {'Y', 'A', true, "CBXAY"}, {'Z', 0, true, "ZCBXAY"},
  };
  for (const auto& each : steps) {
    SCOPED_TRACE(each.Order);
    EXPECT_EQ(list.Insert(Id(each.Element), Id(each.Previous), ObjectType::Text), each.IsDone);
    EXPECT_EQ(Order(), each.Order);
  }
  // A known element is moved to the end, not listed twice.
  list.PushBack(Id('C'), ObjectType::Sprite);
  EXPECT_EQ(Order(), "ZBXAYC");
}

TEST_F(RenderListTest, Removes) {
  list.RemoveList({Id('A'), Id('Q'), Id('C')});
  EXPECT_EQ(Order(), "B");
  list.Remove(Id('B'));
  // Removing an id that is absent has no effect, as with Q above.
  list.Remove(Id('B'));
  EXPECT_EQ(Order(), "");

  // The removed element can come back as another one.
  std::string types;
  EXPECT_TRUE(list.Insert(Id('B'), 0, ObjectType::Text));
  list.PushBack(Id('A'), ObjectType::Sprite);
  EXPECT_EQ(Order(&types), "BA");
  // The type comes from the new entry: B was a sprite and is now a text.
  EXPECT_EQ(types, "10");
}

TEST_F(RenderListTest, StartsAgain) {
  list.Reset();
  EXPECT_EQ(Order(), "");
  // A was listed before the reset, so this fails only if the reset also forgets where the ids
  // were.
  EXPECT_FALSE(list.Insert(Id('C'), Id('A'), ObjectType::Sprite));
  list.Remove(Id('A'));
  list.PushBack(Id('C'), ObjectType::Sprite);
  EXPECT_TRUE(list.Insert(Id('A'), Id('C'), ObjectType::Sprite));
  list.Reset();
  list.PushBack(Id('B'), ObjectType::Sprite);
  EXPECT_EQ(Order(), "B");
}

TEST_F(RenderListTest, GivesEachElementItsDepth) {
  std::map<std::uint32_t, std::shared_ptr<Element>> elements;
  for (const char each : std::string_view("AC")) elements[Id(each)] = std::make_shared<Element>();
  // For B this creates an empty entry and returns null.
  const auto find = [&](std::uint32_t id, ObjectType) { return elements[id]; };

  list.PerformZDepthUpdates(-0.02f, false, find);  // B has no object, but keeps its place
  // The first place is two steps deep and each further one adds a step: A has 2 * -0.02, B would
  // have 3 * -0.02 and C has 4 * -0.02.
  EXPECT_FLOAT_EQ(elements[Id('A')]->Depth, -0.04f);
  EXPECT_FLOAT_EQ(elements[Id('C')]->Depth, -0.08f);
  list.PerformZDepthUpdates(-0.02f, true, find);
  // The first pass adds "zf" and the second "zmf": masks are checked only if asked for, after the
  // depth is set and before the frame is finalized.
  EXPECT_EQ(elements[Id('A')]->Calls, "zfzmf");
}

}  // namespace
}  // namespace qs::script_rendering
