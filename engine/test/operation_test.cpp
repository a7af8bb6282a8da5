/*
 * Checks that components expose methods by name through Operation members, and that templates can
 * call them. The first test calls operations directly with constants read from JSON; the second
 * wires a control's BoundCalls to an album and invokes them on a copy. Each operation appends to
 * Calls, so one string shows what ran, in which order and with which argument.
 */
#include "engine/scene/operation.h"

#include <gtest/gtest.h>

#include "base/json.h"
#include "engine/engine.h"
#include "engine/scene/bound_calls.h"
#include "engine/scene/scene.h"
#include "engine/scene/setting_values.h"

namespace qs {
namespace {

enum class Tab { Cards, Trophies };

class Closable : public Component {
 public:
  std::string Calls;
  virtual void InvokeClose() { Calls += "close "; }

 private:
  // The pointer names the base method, but the call is virtual, so an Album runs its own override.
  Operation _close{"InvokeClose", &Closable::InvokeClose};
};

class Album : public Closable {
 public:
  void InvokeClose() override { Calls += "album close "; }

 private:
  void Show(Tab tab) { Calls += tab == Tab::Trophies ? "trophies " : "cards "; }
  int SetTitle(const std::string& title) {
    Calls += title + " ";
    return 1;
  }
  // Doubling makes halves visible in a whole number: 1.5 gives 3 and 2 gives 4.
  void Fade(float seconds) { Calls += std::to_string(static_cast<int>(seconds * 2)) + " "; }

  Operation _show{"Show", &Album::Show};
  Operation _setTitle{"SetTitle", &Album::SetTitle};
  Operation _fade{"Fade", &Album::Fade};
};

Constant Read(std::string_view json) {
  Constant constant;
  ReadSetting(Json::Parse(json), constant);
  return constant;
}

TEST(Operation, IsCalledByNameWithTheTemplatesConstant) {
  const auto engine = Make<Engine>();
  GameObject& object = engine->GetScene().Create("album");
  Album& album = object.Add<Album>();
  EXPECT_TRUE(CallOperation(object, "InvokeClose", Read("null")));
  EXPECT_TRUE(CallOperation(object, "InvokeClose", 3));  // an operation without a parameter ignores the argument
  // The number 1 becomes Tab::Trophies.
  EXPECT_TRUE(CallOperation(object, "Show", Read("1")));
  EXPECT_TRUE(CallOperation(object, "SetTitle", Read(R"("Season")")));
  EXPECT_TRUE(CallOperation(object, "Fade", Read("1.5")));
  EXPECT_TRUE(CallOperation(object, "Fade", Read("2")));
  EXPECT_EQ(album.Calls, "album close album close trophies Season 3 4 ");
  // An unknown name is reported by the result, whereas an argument that does not fit throws.
  EXPECT_FALSE(CallOperation(object, "Open"));
  EXPECT_THROW(CallOperation(object, "Show", "x"), ArgumentException);
}

class Control : public Component {
 public:
  BoundCalls Pressed{"Pressed"};
};

TEST(Operation, IsCalledByTheCopyOfTheControlThatWasWiredToIt) {
  const auto engine = Make<Engine>();
  const auto original = Make<GameObject>("panel");
  Album& album = original->Add<Album>();
  BoundCall& call = original->AddChild("control").Add<Control>().Pressed.Add();
  // Points into the template, so copying has to redirect it to the copied panel.
  call.Target = original.get();
  call.Call = "SetTitle";
  call.With = Constant("Season");

  Album& copy = Instantiate(album, nullptr);
  copy.Owner().Child(0).Get<Control>()->Pressed.Invoke();
  EXPECT_EQ(copy.Calls, "Season ");
  // Still empty, which proves that the call did not reach the template's album.
  EXPECT_EQ(album.Calls, "");

  copy.Owner().Child(0).Get<Control>()->Pressed[0].Call = "Unknown";
  EXPECT_THROW(copy.Owner().Child(0).Get<Control>()->Pressed.Invoke(), MissingReferenceException);
}

}  // namespace
}  // namespace qs
