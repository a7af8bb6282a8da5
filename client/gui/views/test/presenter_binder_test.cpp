/*
 * Tests that the binder ties each presenter to one view and disposes it with that view or with the
 * binding. Names of disposed presenters are gathered in the global _ended, which the fixture
 * clears before each test; the name of a view's object decides whether its presenter starts.
 */
#include <gmock/gmock.h>

#include "client/gui/views/testing/view_stage.h"
#include "engine/scene/game_object.h"

namespace qs::views {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class Badge : public Component {};
class GoldBadge final : public Badge {};

std::vector<std::string> _ended;

class BadgePresenter final : public Presenter<Badge> {
  void Initialize() override {
    if (_name == "broken") throw Exception("no picture");
  }
  void Dispose() override { _ended.push_back(_name); }

  // Taken while the view exists, so that Dispose can report it after the view is gone.
  const std::string _name = View().Owner().Name();
};

class PresenterBinderTest : public testing::Test {
 protected:
  PresenterBinderTest() {
    _ended.clear();
    _binder.Bind<Badge, BadgePresenter>();
  }

  template <class View = Badge>
  View& Add(const char* name) {
    return _stage.Canvas().AddChild(name).Add<View>();
  }

  ViewStage _stage;
  PresenterBinder& _binder = _stage.Presenters();
};

TEST_F(PresenterBinderTest, GivesEachViewOfTheExactClassOnePresenter) {
  Badge& first = Add("first");
  Badge& second = Add("second");
  const auto presenter = _binder.CreatePresenter(first);
  EXPECT_NE(_binder.CreatePresenter(second), presenter);
  EXPECT_THROW(_binder.CreatePresenter(first), Exception);
  EXPECT_EQ(_binder.GetPresenter(first), presenter);
  EXPECT_EQ(_binder.GetBind<Badge>().GetPresenter(first), presenter);
  EXPECT_THAT([&] { _binder.GetBind<GoldBadge>(); },
              testing::ThrowsMessage<Exception>(testing::HasSubstr("No Binding with such key: GoldBadge")));

  GoldBadge& gold = Add<GoldBadge>("gold");
  // The binding is for Badge itself; a derived class gets an empty result, not an exception.
  EXPECT_FALSE(_binder.CreatePresenter(gold));
  // The gold badge has no presenter and the first is destroyed twice; both are ignored, so one
  // name is recorded.
  for (const Badge* each : std::initializer_list<Badge*>{&gold, &first, &first}) _binder.DestroyPresenter(*each);
  EXPECT_THAT(_ended, ElementsAre("first"));

  _binder.UnBind<Badge>();
  EXPECT_THAT(_ended, ElementsAre("first", "second"));
  EXPECT_FALSE(_binder.CreatePresenter(first));
}

TEST_F(PresenterBinderTest, DisposesAPresenterThatFailedToStartWithItsView) {
  Badge& broken = Add("broken");
  EXPECT_THROW(_binder.CreatePresenter(broken), Exception);
  // The presenter that threw is kept, and disposed once its view goes.
  EXPECT_THAT(_ended, IsEmpty());
  Destroy(broken.Owner());
  _stage.Step();
  EXPECT_THAT(_ended, ElementsAre("broken"));
}

}  // namespace
}  // namespace qs::views
