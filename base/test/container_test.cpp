/*
 * Checks the container that builds objects and fills the references they ask for with Inject. The
 * small classes form the graphs: members call Inject while their object is being constructed,
 * which leads the container from one object to the next. The tests cover shared and transient
 * objects, bindings for one consumer, overrides, error messages and the order of destruction.
 * Static counters outlive the objects, so a test can read them after the objects are gone.
 */
#include <gtest/gtest.h>

#include "base/container.h"

namespace qs {
namespace {

struct IWallet {
  virtual ~IWallet() = default;
  virtual int Coins() const = 0;
};
struct IResets {
  virtual ~IResets() = default;
  int Resets = 0;
};

class Wallet : public Object, public IWallet, public IResets {
 public:
  using Interfaces = TypeList<IWallet, IResets>;
  int Coins() const override { return 7; }
};

struct Ticket : Object {
  static inline int Alive = 0;
  Ticket() { ++Alive; }
  ~Ticket() override { --Alive; }
};

class Shop : public Object, public IResets {
 public:
  // Members are initialised in the order of declaration, so the wallet is asked for before the
  // ticket.
  IWallet& Money = Inject<IWallet>();
  Ticket& Own = Inject<Ticket>();
};

TEST(Container, MakesOneInstanceUnderAllItsContracts) {
  const auto container = Make<Container>();
  container->Bind<Wallet>().AsAllInterfaces();
  container->Bind<Shop>().As<IResets>();
  container->Bind<Ticket>().Transient();
  // The comparison converts to the base class, so it tests for the same object even though the
  // base may lie at another address within it.
  EXPECT_EQ(&container->Get<IWallet>(), container->Resolve<Wallet>().get());
  EXPECT_EQ(container->Get<Shop>().Money.Coins(), 7);
  EXPECT_EQ(container->All<IResets>().size(), 2u);
  // All keeps the order of binding: Wallet first, then Shop.
  EXPECT_EQ(&container->Get<Shop>(), container->All<IResets>()[1].get());
}

TEST(Container, ATransientLivesWithWhoeverAskedForIt) {
  const auto container = Make<Container>();
  container->Bind<Wallet>().AsAllInterfaces();
  container->Bind<Ticket>().Transient();
  auto first = container->Create<Shop>();
  const auto second = container->Create<Shop>();
  // Each Create makes a new shop with a ticket of its own.
  EXPECT_NE(&first->Own, &second->Own);
  EXPECT_EQ(Ticket::Alive, 2);
  first.reset();
  // The container is still alive, so it can't be what keeps a transient object.
  EXPECT_EQ(Ticket::Alive, 1);
}

struct Chicken;
struct Egg : Object {
  Chicken& From = Inject<Chicken>();
};
struct Chicken : Object {
  Egg& From = Inject<Egg>();
};

template <class F>
std::string FailureOf(F call) {
  try {
    call();
  } catch (const ContainerException& failure) {
    return failure.Message();
  }
  // Returned if nothing was thrown. Exceptions of other types pass through.
  return "none";
}

TEST(Container, ErrorsShowThePath) {
  const auto container = Make<Container>();
  container->Bind<Chicken>();
  container->Bind<Egg>();
  container->Bind<Shop>();
  // Binding the cycle went unnoticed; it shows only when one of the objects is requested.
  EXPECT_EQ(FailureOf([&] { container->Get<Chicken>(); }), "Chicken -> Egg -> Chicken: the objects need each other");
  // Ticket isn't bound either, but Money comes first and ends the construction.
  EXPECT_EQ(FailureOf([&] { container->Get<Shop>(); }), "Shop -> IWallet: nothing is bound");
  EXPECT_EQ(FailureOf([] { Inject<IWallet>(); }), "Inject<IWallet> outside of any construction by a container");
  container->Instance(std::shared_ptr<IWallet>());
  // The earlier failure isn't remembered: the shop is tried again and now meets the null instance.
  EXPECT_EQ(FailureOf([&] { container->Get<Shop>(); }), "Shop -> IWallet: bound to nothing");
  // Find answers null where Get throws.
  EXPECT_EQ(container->Find<IWallet>(), nullptr);
}

struct Rich : Object, IWallet {
  int Coins() const override { return 1000; }
};
struct Poor : Object, IWallet {
  int Coins() const override { return 0; }
};
struct Palace : Object {
  IWallet& Money = Inject<IWallet>();
};

TEST(Container, BindsAClassForOneConsumerOnly) {
  const auto container = Make<Container>();
  container->Bind<Rich>().As<IWallet>().OnlyInto<Palace>();
  EXPECT_EQ(container->Find<IWallet>(), nullptr) << "for anyone else";
  container->Bind<Poor>().As<IWallet>();
  // The binding for Palace neither serves other callers nor clashes with the general one.
  EXPECT_EQ(container->Get<IWallet>().Coins(), 0);
  EXPECT_EQ(container->Create<Palace>()->Money.Coins(), 1000);
}

TEST(Container, OneBindingCanOverrideAnother) {
  // Tries both orders, since an override must win whether it is bound first or last.
  for (const bool isOverrideFirst : {true, false}) {
    const auto container = Make<Container>();
    if (isOverrideFirst) container->Bind<Rich>().As<IWallet>().Override();
    container->Bind<Poor>().As<IWallet>();
    if (!isOverrideFirst) container->Bind<Rich>().As<IWallet>().Override();
    EXPECT_EQ(container->Get<IWallet>().Coins(), 1000);

    container->Instance(Make<Wallet>()).As<IWallet>();
    // The override doesn't hide a clash between two ordinary bindings, and a binding added after a
    // successful Get still counts.
    EXPECT_EQ(FailureOf([&] { container->Get<IWallet>(); }), "IWallet: bound more than once, as Poor and Wallet");
  }
  const auto container = Make<Container>();
  container->Bind<Rich>().As<IWallet>().Override();
  container->Bind<Poor>().As<IWallet>().Override();
  EXPECT_EQ(FailureOf([&] { container->Get<IWallet>(); }), "IWallet: bound more than once, as Rich and Poor");
}

struct Accountant : Object {
  static inline int LastCount = 0;
  // Uses the wallet during destruction, so the wallet must still exist then.
  ~Accountant() override { LastCount = Money.Coins(); }
  IWallet& Money = Inject<IWallet>();
};

TEST(Container, EndsAnObjectBeforeThoseItWasBuiltOn) {
  {
    const auto container = Make<Container>();
    // Bound before the wallet it needs, so the order of binding can't be what decides. The wallet
    // is finished first, while the Accountant is under construction, and therefore has to go last.
    container->Bind<Accountant>();
    container->Bind<Rich>().As<IWallet>();
    container->Get<Accountant>();
  }
  // Would still be the initial 0 if the destructor hadn't run.
  EXPECT_EQ(Accountant::LastCount, 1000);
}

}  // namespace
}  // namespace qs
