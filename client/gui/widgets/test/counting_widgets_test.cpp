/*
 * Tests counters that run towards a new balance and an image that waits for its texture. The
 * counter tests share a fixture that starts at 1,000 and records the events in one string, so
 * their order can be checked. The image test follows how many holders a texture has while it is
 * set, replaced and destroyed.
 */
#include <gtest/gtest.h>

#include "client/core/assets/testing/fake_cached_texture.h"
#include "client/gui/widgets/downloadable_image.h"
#include "client/gui/widgets/incremental_currency_component.h"
#include "engine/graphics/texture.h"
#include "engine/testing/stage.h"
#include "engine/ui/fitters.h"

namespace qs::widgets {
namespace {

class Counter : public testing::Test {
 protected:
  Counter() {
    _counter->AnimationStarted += [this] { _events += "started "; };
    // Records the text at the moment of the event, which shows whether the event comes before or
    // after the text is written.
    _counter->AnimationFinished += [this] { _events += "finished at " + _stage.TextOf("Counter") + " "; };
    _counter->Initialize(1000, "$", " each");
    _stage.Wait(1);  // lets the smoothed frame time settle
  }
  std::string Shown() { return _stage.TextOf("Counter"); }

  // Must be declared before the counter, whose initializer already uses the stage.
  Stage _stage;
  Handle<IncrementalCurrencyComponent> _counter =
      &_stage.Canvas().AddChild("Counter").Add<IncrementalCurrencyComponent>();
  std::string _events;
};

TEST_F(Counter, CountsUpAndJumpsDown) {
  EXPECT_EQ(Shown(), "$1,000 each");
  _counter->IncrementTo(2000);
  _stage.Wait(0.5f);
  // A distance of 1,000 takes about a second, so half the time gives about 1,500.
  EXPECT_NEAR(static_cast<double>(_counter->CurrentBalance()), 1500, 40);
  // Both calls come while the counter runs and add to its target, not to the number shown: 2000 +
  // 5 + 5 = 2010.
  _counter->IncrementBy(5);
  _counter->IncrementBy(5);
  _stage.Wait(1.1f);
  EXPECT_EQ(_counter->CurrentBalance(), 2010);
  EXPECT_EQ(Shown(), "$2,010 each");
  // Only the first 21 characters are compared, which leaves out the number. The next check makes
  // sure that the calls in between did not start a second animation.
  EXPECT_EQ(_events.substr(0, 21), "started finished at $") << _events;
  EXPECT_EQ(_events.find("started", 1), std::string::npos);

  _events.clear();
  _counter->IncrementTo(-1500);
  EXPECT_EQ(Shown(), "$-1,500 each");
  _counter->IncrementTo(-1500);
  // A decrease jumps without a start event. The first finish is raised before the text changes, so
  // it still reads 2,010; repeating the same target raises another.
  EXPECT_EQ(_events, "finished at $2,010 each finished at $-1,500 each ");
}

TEST_F(Counter, TakesTimeByTheDistance) {
  _counter->IncrementTo(1003);
  // A distance of 3 ends between 0.25 and 0.35 seconds, much sooner than one of 1,000.
  _stage.Wait(0.25f);
  EXPECT_TRUE(_counter->IsAnimationPlaying());
  _stage.Wait(0.1f);
  EXPECT_FALSE(_counter->IsAnimationPlaying());

  _counter->ShouldPlayDecrementAnimation = true;
  _counter->IncrementTo(0);
  _stage.Wait(0.5f);
  EXPECT_NEAR(static_cast<double>(_counter->CurrentBalance()), 500, 40);
  // Initialize replaces the text at once, but the animation still counts as playing until its time
  // is over. It must not overwrite the 7.
  _counter->Initialize(7);
  EXPECT_EQ(Shown(), "7");
  EXPECT_TRUE(_counter->IsAnimationPlaying());
  _stage.Wait(0.6f);
  EXPECT_FALSE(_counter->IsAnimationPlaying());
  EXPECT_EQ(Shown(), "7");
}

TEST_F(Counter, HasCountedWhenItIsShownAgain) {
  _counter->Owner().SetActive(false);
  // An inactive object does not animate; the target must be there when it is shown.
  _counter->IncrementTo(2000);
  EXPECT_FALSE(_counter->IsAnimationPlaying());
  _counter->Owner().SetActive(true);
  EXPECT_EQ(Shown(), "$2,000 each");
}

// The top bar turns to a currency when its counter starts.
TEST_F(Counter, CountsIfItsListenerShowsIt) {
  _counter->Owner().SetActive(false);
  // The listener activates the object during the event, so the counter must raise it first and
  // only then look at whether it can animate.
  _counter->AnimationStarted += [this] { _counter->Owner().SetActive(true); };
  _counter->IncrementTo(2000);
  EXPECT_TRUE(_counter->IsAnimationPlaying());
}

// The distance between these limits does not fit into a signed 64-bit number, so a plain
// subtraction would overflow.
TEST_F(Counter, CountsBetweenTheFurthestNumbers) {
  constexpr auto kLowest = std::numeric_limits<std::int64_t>::min();
  constexpr auto kHighest = std::numeric_limits<std::int64_t>::max();
  _counter->Initialize(kLowest);
  _counter->IncrementTo(kHighest);
  std::int64_t last = kLowest;
  while (_counter->IsAnimationPlaying()) {
    _stage.Step();
    // The balance must rise with every step; an overflow or a stalled count would fail here.
    EXPECT_GT(_counter->CurrentBalance(), last);
    last = _counter->CurrentBalance();
  }
  EXPECT_EQ(last, kHighest);
}

TEST(MultipleCounterTest, WritesEveryText) {
  Stage stage;
  auto& counter = stage.Open<MultipleIncrementalCurrencyComponent>();
  counter.Initialize(12345);
  EXPECT_EQ(counter.Texts[0]->GetText(), "12,345");
  EXPECT_EQ(counter.Texts[1]->GetText(), "12,345");
}

TEST(DownloadableImageTest, ShowsThePictureThatIsThere) {
  Stage stage;
  GameObject& object = stage.Canvas().AddChild("Inbox");
  // The object stays inactive until the image and its listener are connected.
  object.SetActive(false);
  auto& image = object.Add<DownloadableImage>();
  GameObject& shown = object.AddChild("Picture");
  image.Image = &shown.Add<RawImage>();
  image.ShouldSetNativeSizeOnLoaded = true;
  auto& fitter = shown.Add<AspectRatioFitter>();
  int downloads = 0;
  image.ImageDownloaded += [&] { ++downloads; };

  const auto first = Make<assets::FakeCachedTexture>();
  object.SetActive(true);
  EXPECT_FALSE(shown.IsActive());
  image.SetCachedTexture(first);
  // A texture set before the first step is not held yet. After the step, the second call must
  // leave exactly one holder.
  EXPECT_EQ(first->Holders, 0);
  stage.Step();
  image.SetCachedTexture(first);
  EXPECT_EQ(first->Holders, 1);
  EXPECT_FALSE(shown.IsActive());
  const auto texture = std::make_shared<Texture>(512, 256);
  first->Loaded(texture);
  EXPECT_TRUE(shown.IsActive());
  EXPECT_EQ(image.Image->GetTexture(), texture);
  // 512 / 256 gives the ratio of 2.
  EXPECT_EQ(*fitter.AspectRatio, 2);
  EXPECT_EQ(downloads, 1);

  const auto second = Make<assets::FakeCachedTexture>();
  image.SetCachedTexture(second);
  EXPECT_FALSE(shown.IsActive());
  // Replacing a texture must give up the old one and its subscription, or a late load could still
  // reach the image.
  EXPECT_EQ(first->Holders, 0);
  EXPECT_TRUE(first->Loaded.IsEmpty());
  Destroy(object);
  stage.Step();
  // Destroying the object must release a texture that has not loaded yet.
  EXPECT_EQ(second->Holders, 0);
}

}  // namespace
}  // namespace qs::widgets
