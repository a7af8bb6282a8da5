/*
 * Checks how the data router matches subscribers to published data by type, and what happens when
 * handlers change the subscriptions or throw. The listeners append their names to one shared text,
 * so its content shows both who was called and in which order. PublishReward publishes a
 * CoinsReward under the type Reward and takes that text away, so the next check starts empty.
 */
#include "client/core/network/data_router.h"

#include <gtest/gtest.h>

#include <stdexcept>
#include <string>

namespace qs::network {
namespace {

// The virtual destructor makes the type polymorphic, so that a CoinsReward can be recognised at
// run time through a pointer to its base.
struct Reward {
  virtual ~Reward() = default;
};
struct CoinsReward : Reward {};
struct GemsReward : Reward {};

class Listener final : public Object {
 public:
  explicit Listener(std::string name) : _name(std::move(name)) {}

  void OnReward(std::shared_ptr<const Reward> reward) { Heard += _name; }
  void OnCoins(const std::shared_ptr<const CoinsReward>& reward) { Heard += _name + "coins"; }
  void OnRewards(const RecordList<Reward>& rewards) { Heard += _name + std::to_string(rewards.size()); }

  static inline std::string Heard;

 private:
  const std::string _name;
};

class DataRouterTest : public testing::Test {
 protected:
  // A test may leave text behind, for instance when PublishReward throws before taking it. The
  // text is static and would reach the next test.
  ~DataRouterTest() override { Listener::Heard.clear(); }

  std::string PublishReward() {
    _router->Publish<Reward>(std::make_shared<CoinsReward>());
    return std::exchange(Listener::Heard, {});
  }

  std::shared_ptr<DataRouterService> _router = Make<DataRouterService>();
  std::shared_ptr<Listener> _a = Make<Listener>("a");
  std::shared_ptr<Listener> _b = Make<Listener>("b");
};

TEST_F(DataRouterTest, HandlersHearExactlyTheNamedTypeInTheOrderOfSubscription) {
  _router->Subscribe<Reward>({_a.get(), &Listener::OnReward});
  _router->Subscribe<Reward>({_b.get(), &Listener::OnReward});
  _router->Subscribe<Reward>({_a.get(), &Listener::OnReward});
  _router->Subscribe<CoinsReward>({_a.get(), &Listener::OnCoins});
  _router->Subscribe<RecordList<Reward>>({_a.get(), &Listener::OnRewards});
  // The coins handler stays silent although the object is a CoinsReward: the type named in Publish
  // decides.
  EXPECT_EQ(PublishReward(), "aba");

  _router->Unsubscribe<Reward>({_a.get(), &Listener::OnReward});  // removes the later subscription
  // Removing an empty handler from a type without subscribers has no effect.
  _router->Unsubscribe<GemsReward>(Callback<Routed<GemsReward>>());
  // Had the earlier of the two equal subscriptions gone, this would be "ba".
  EXPECT_EQ(PublishReward(), "ab");

  _router->Publish<RecordList<Reward>>({nullptr, nullptr});
  EXPECT_EQ(Listener::Heard, "a2");

  _router->UnsubscribeAll<Reward>();
  _router->Publish<RecordList<Reward>>({});
  _router->UnsubscribeAll();
  _router->Publish<RecordList<Reward>>({});
  // The text was not taken since "a2". "a0" shows that the list's subscription outlived the
  // removal of those for Reward, and the last two publications add nothing.
  EXPECT_EQ(PublishReward(), "a2a0");
}

TEST_F(DataRouterTest, TriesMoreSpecialTypes) {
  _router->Subscribe<Reward>({_b.get(), &Listener::OnReward});
  _router->Subscribe<CoinsReward>({_a.get(), &Listener::OnCoins});
  const std::shared_ptr<const Reward> reward = std::make_shared<CoinsReward>();
  EXPECT_FALSE(_router->TryPublish<GemsReward>(reward));
  EXPECT_TRUE(_router->TryPublish<CoinsReward>(reward));
  // A null reward has no special type, so it is not delivered.
  EXPECT_FALSE(_router->TryPublish<CoinsReward>(std::shared_ptr<const Reward>()));
  EXPECT_EQ(Listener::Heard, "acoins");
}

TEST_F(DataRouterTest, ChangesDuringADeliveryCountFromTheNextOne) {
  const Callback<Routed<Reward>> last = {_b.get(), &Listener::OnReward};
  // Declared before it is assigned, because the lambda must name itself to unsubscribe.
  Callback<Routed<Reward>> once;
  once = [&](const auto&) {
    _router->Unsubscribe<Reward>(once);
    _router->Unsubscribe<Reward>(last);
    _router->Subscribe<Reward>({_a.get(), &Listener::OnReward});
    // The nested delivery already sees the new list. It also takes its own text away, so the outer
    // call returns just the "b" of the handler that was removed while its delivery ran.
    EXPECT_EQ(PublishReward(), "a");
  };
  _router->Subscribe<Reward>(once);
  _router->Subscribe<Reward>(last);
  EXPECT_EQ(PublishReward(), "b");
  EXPECT_EQ(PublishReward(), "a");
}

TEST_F(DataRouterTest, AFailingHandlerEndsTheDeliveryAndIsReportedOnce) {
  std::vector<std::string> reports;
  _router->Subscribe<DataRouterException>([&](const std::shared_ptr<const DataRouterException>& failure) {
    reports.push_back(failure->Message() + ": " + MessageOf(failure->Inner()));
  });
  _router->Subscribe<Reward>({_a.get(), &Listener::OnReward});
  _router->Subscribe<Reward>([](const auto&) { throw std::runtime_error("no room"); });
  _router->Subscribe<Reward>({_b.get(), &Listener::OnReward});
  EXPECT_EQ(PublishReward(), "a");
  const auto name = TypeKey::Of<Reward>().FullName();
  EXPECT_EQ(reports, std::vector{"Uncaught error routing data of type " + name + ": no room"});

  // A failure while reporting a failure goes to the publisher's caller. Routing it again would
  // call the same handler without end.
  _router->Subscribe<DataRouterException>([](const auto&) { throw std::logic_error("cannot report"); });
  EXPECT_THROW(PublishReward(), std::logic_error);
}

}  // namespace
}  // namespace qs::network
