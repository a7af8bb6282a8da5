/*
 * Checks the small containers and helpers: a bounded queue, an object pool, a read-by-index
 * collection, merging and emptiness tests, and results that hold a value or an error. The tests
 * are independent of each other. Much of what they pin down is the edge: zero or negative sizes,
 * places outside the range, and missing as opposed to empty input.
 */
#include <gtest/gtest.h>

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "base/collection_utils.h"
#include "base/collections/base_collection.h"
#include "base/collections/limited_queue.h"
#include "base/collections/object_pool.h"
#include "base/result.h"

namespace qs {
namespace {

TEST(LimitedQueue, DropsItsOldestItemToMakeRoom) {
  collections::LimitedQueue<char> queue(5);
  // The sixth item exceeds the capacity of 5 and pushes out 'a'.
  for (const char each : {'a', 'b', 'c', 'd', 'e', 'f'}) queue.Enqueue(each);
  EXPECT_EQ(queue.ToArray(), (std::vector<char>{'b', 'c', 'd', 'e', 'f'}));
  EXPECT_EQ(queue.Dequeue(), 'b');
  queue.Clear();
  EXPECT_THROW(queue.Dequeue(), InvalidOperationException);
  // A capacity of 0 has no room even for one item and nothing to drop. A negative one is refused
  // with a different exception.
  EXPECT_THROW(collections::LimitedQueue<char>(0).Enqueue('a'), InvalidOperationException);
  EXPECT_THROW(collections::LimitedQueue<char>(-1), ArgumentOutOfRangeException);
}

struct Source : collections::IPoolable {
  // Counts the calls instead of clearing anything, so that the test can see them.
  void ResetState() override { ++Resets; }
  int Resets = 0;
};
struct SourceCreator : collections::IPoolObjectCreator<Source> {
  std::shared_ptr<Source> Create() override { return std::make_shared<Source>(); }
};

TEST(ObjectPool, HandsOutTheLastReturnedObjectFirst) {
  collections::ObjectPool<Source> pool(std::make_shared<SourceCreator>());
  const auto a = pool.GetObject();
  const auto b = pool.GetObject();
  pool.ReturnObject(a);
  pool.ReturnObject(b);
  EXPECT_EQ(pool.Count(), 2);
  EXPECT_EQ(pool.GetObject(), b);
  EXPECT_EQ(pool.GetObject(), a);
  // One round through the pool resets an object once.
  EXPECT_EQ(a->Resets, 1);
  // Both returned objects are out again, so this one is newly created and was never reset.
  EXPECT_EQ(pool.GetObject()->Resets, 0);
}

struct Star {
  int Id = 0;
  // Receives one element of the source list, after the default constructor has run.
  void Construct(int source) { Id = source; }
};
struct Stars : collections::BaseCollection<Star> {
  using BaseCollection::Add;
};

TEST(BaseCollection, KeepsTheOrderAndRefusesOtherPlaces) {
  Stars stars;
  // The duplicate 3 is kept, and each element becomes an object of its own.
  for (const auto& each : CreateConcreteListFromInterface<Star>(std::vector{3, 1, 3})) stars.Add(each);
  std::string ids;
  for (const auto& each : stars) ids += std::to_string(each->Id);
  EXPECT_EQ(ids, "313");
  EXPECT_EQ(stars[1]->Id, 1);
  // Three items, so 2 is the last valid index.
  EXPECT_THROW(stars[3], ArgumentOutOfRangeException);
  EXPECT_THROW(stars[-1], ArgumentOutOfRangeException);
  // A missing list is an error here, unlike in MergeDictionaries below, which ignores it.
  EXPECT_THROW(CreateConcreteListFromInterface<Star>(std::optional<std::vector<int>>()), ArgumentException);
}

TEST(CollectionUtils, TellsMissingAndEmptyFromFilled) {
  const std::vector<int*> oneNull = {nullptr};
  EXPECT_TRUE(IsNullOrEmpty(std::string()));
  // A blank counts as content.
  EXPECT_FALSE(IsNullOrEmpty(std::string(" ")));
  EXPECT_TRUE(IsNullOrEmpty(std::map<int, int>()));
  // One element, even a null one, makes the vector filled.
  EXPECT_FALSE(IsNullOrEmpty(oneNull));
  EXPECT_TRUE(IsNullOrEmpty(std::shared_ptr<std::vector<int>>()));
  // The optional has a value, but the string in it is empty.
  EXPECT_TRUE(IsNullOrEmpty(std::optional(std::string())));
  EXPECT_FALSE(IsNullOrEmpty(&oneNull));
}

TEST(CollectionUtils, MergesOneMapIntoAnother) {
  using Map = std::map<std::string, int>;
  Map source = {{"a", 0}, {"c", 3}};
  // On a shared key the merged map wins: "a" goes from 0 to 1, while "c" stays.
  MergeDictionaries(source, Map{{"a", 1}, {"b", 2}});
  MergeDictionaries(source, std::optional<Map>());
  Map* missing = nullptr;
  // A null target is left alone.
  MergeDictionaries(missing, source);
  EXPECT_EQ(source, (Map{{"a", 1}, {"b", 2}, {"c", 3}}));
}

results::IResult<int> Parse(const std::string& text) {
  if (text.empty()) return results::Result::Fail("nothing to parse");
  // std::stoi throws on text that doesn't start with a number, so such text gives an exception and
  // not a Failure.
  return results::Result::Succeed(std::stoi(text));
}

TEST(Result, HoldsAValueOrAnError) {
  EXPECT_EQ(std::get<results::Success<int>>(Parse("5")) + 1, 6);
  // std::get throws if the result holds the other alternative, so this also checks which one it
  // is.
  const std::string error = std::get<results::Failure>(Parse(""));
  EXPECT_EQ(error, "nothing to parse");
}

}  // namespace
}  // namespace qs
