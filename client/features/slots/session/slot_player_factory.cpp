/*
 * Works out where a game's canvas sits on the screen and gives that layout to the provider's
 * loader. The constructor stores the screen as a short and a long side, so the results do not
 * depend on how the device is held. Whether it counts as a phone then decides the landscape canvas
 * and the portrait alignment. The crash game shares the Tolvar layout.
 */
#include "client/features/slots/session/slot_player_factory.h"

#include <algorithm>

#include "client/features/slots/catalogue/canvas_strategies.h"
#include "client/features/slots/session/game_loader_factory.h"
#include "engine/input/screen.h"
#include "engine/platform.h"

namespace qs::slots {
namespace {

constexpr float kSixteenByNineAspectRatio = 16.0f / 9;  // a phone in landscape
constexpr float kThreeByTwoAspectRatio = 1.5f;          // a tablet in landscape
constexpr float kTenBySixteenAspectRatio = 0.625f;      // both in portrait
constexpr float kDefaultCenterAlignment = 0.5f;
constexpr float kVerticalBottomAlignment = 1;
constexpr float kPhoneVerticalAlignmentBottomAspectRatioThreshold = 20.0f / 11;
constexpr float kTabletLandscapeNormalisedTopOffset = 0.1f;       // of the screen's short side
constexpr float kTolvarPortraitNormalisedTopOffset = 0.1328125f;  // of its long side
constexpr Rectangle kDefaultNormalisedVisibleRect{0, 0, 1, 1};

// Only the horizontal centring is fixed. The caller chooses the vertical alignment, where 0.5 is
// the middle and 1 the bottom.
std::shared_ptr<ISlotCanvasStrategy> CentredCanvas(float aspectRatio, float topOffset, float verticalAlignment) {
  return std::make_shared<FixedSlotCanvasStrategy>(aspectRatio, topOffset, 0.0f, 0.0f, kDefaultCenterAlignment,
                                                   verticalAlignment, kDefaultNormalisedVisibleRect);
}

}  // namespace

SlotPlayerFactory::SlotPlayerFactory() {
  const IScreen& screen = Platform::Get<IScreen>();
  _minScreenSize = std::min(screen.Width(), screen.Height());
  _maxScreenSize = std::max(screen.Width(), screen.Height());
}

std::shared_ptr<IGameLoader> SlotPlayerFactory::CreateTolvar(Container& container) const {
  return container.Get<ITolvarLoaderFactory>().Create(CreateTolvarCanvasStrategy());
}

std::shared_ptr<IGameLoader> SlotPlayerFactory::CreatePellacor(Container& container) const {
  return container.Get<IPellacorLoaderFactory>().Create(CreatePellacorCanvasStrategy());
}

std::shared_ptr<IGameLoader> SlotPlayerFactory::CreateCrashGame(Container& container) const {
  return container.Get<ICrashGameLoaderFactory>().Create(CreateTolvarCanvasStrategy());
}

std::shared_ptr<ISlotDeviceCanvasStrategy> SlotPlayerFactory::CreateTolvarCanvasStrategy() const {
  return CreateCanvasStrategy(IsPhoneTolvar());
}

std::shared_ptr<ISlotDeviceCanvasStrategy> SlotPlayerFactory::CreatePellacorCanvasStrategy() const {
  return CreateCanvasStrategy(IsPhonePellacor());
}

// The landscape offset is taken from the short side and the portrait offset from the long one, as
// each is the screen's height in that orientation. A tablet of 2048 x 1536 gets 153.6 pixels in
// landscape and 272 in portrait. A phone has no offset in landscape.
std::shared_ptr<ISlotDeviceCanvasStrategy> SlotPlayerFactory::CreateCanvasStrategy(bool isPhone) const {
  const float tabletTopOffset = static_cast<float>(_minScreenSize) * kTabletLandscapeNormalisedTopOffset;
  const float portraitTopOffset = static_cast<float>(_maxScreenSize) * kTolvarPortraitNormalisedTopOffset;
  return std::make_shared<DeviceCanvasStrategy>(
      isPhone ? CentredCanvas(kSixteenByNineAspectRatio, 0, kDefaultCenterAlignment)
              : CentredCanvas(kThreeByTwoAspectRatio, tabletTopOffset, kVerticalBottomAlignment),
      CentredCanvas(kTenBySixteenAspectRatio, portraitTopOffset,
                    isPhone ? PhonePortraitAlignment() : kDefaultCenterAlignment));
}

// Whole numbers keep the comparison exact: 1800 x 1200 gives 3600 >= 3600, a phone.
bool SlotPlayerFactory::IsPhoneTolvar() const { return 2 * _maxScreenSize >= 3 * _minScreenSize; }

// Strictly greater, so the same 1800 x 1200 with its ratio of 1.5 is a tablet.
bool SlotPlayerFactory::IsPhonePellacor() const { return ScreenRatio() > kThreeByTwoAspectRatio; }

// The limit is about 1.818. A screen of 1080 x 1950 has 1.806 and gets its canvas at the bottom;
// 1080 x 2400 has 2.222 and gets it centred in the space below the top offset.
float SlotPlayerFactory::PhonePortraitAlignment() const {
  const bool isShort = ScreenRatio() < kPhoneVerticalAlignmentBottomAspectRatioThreshold;
  return isShort ? kVerticalBottomAlignment : kDefaultCenterAlignment;
}

float SlotPlayerFactory::ScreenRatio() const {
  return static_cast<float>(_maxScreenSize) / static_cast<float>(_minScreenSize);
}

}  // namespace qs::slots
