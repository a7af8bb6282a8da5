/*
 * Fills the device panel with rows of labels and values from static tables. Each table entry pairs
 * a label with a function without parameters, which reads the engine, the screen, the device or a
 * Java permission check and turns the answer into text through Plain. OnCreated hands the five
 * tables to one shared row collection, each under its own parent object. Because the tables hold
 * functions and not values, the rows can ask again when the panel is refreshed.
 */
#include "client/features/qa/overlay/ui/device_info_view.h"

#include "base/enum_name.h"
#include "base/format.h"
#include "client/core/device/java_calls.h"
#include "engine/device/device.h"
#include "engine/files/folders.h"
#include "engine/graphics/graphics_device.h"
#include "engine/input/screen.h"
#include "engine/log/engine_log.h"
#include "engine/platform.h"

namespace qs::qa {
namespace {

// Looks the device up with each call, so nothing is read from the platform while the static tables
// are being built.
const DeviceFacts& Facts() { return Platform::Get<IDevice>().Facts; }
const IScreen& Screen() { return Platform::Get<IScreen>(); }

// What the engine cannot do.
std::string No() { return "False"; }
// A zero for rows such as Max Cubemap Size, whose answer is a number and not a yes or no.
std::string None() { return "0"; }
std::string Yes() { return "True"; }

// Turns an answer into the text of a row: enumerations become their names, and other values go
// through FormatValue.
template <class T>
std::string Plain(const T& value) {
  // The test is made at compile time, so EnumName is never instantiated for a type that is not an
  // enumeration.
  if constexpr (std::is_enum_v<T>) {
    return EnumName(value);
  } else {
    return FormatValue(value).ToString();
  }
}
// Overload resolution prefers this function to the template above for a Resolution. A width of
// 1920, a height of 1080 and a rate of 60 give "1920 x 1080 @ 60Hz".
std::string Plain(const Resolution& resolution) {
  return Format("{0} x {1} @ {2}Hz", resolution.Width, resolution.Height, resolution.RefreshRate);
}

// The member is a template argument, so each instantiation is an ordinary function without
// parameters that a table entry can hold. The member is read when the row asks, not when the table
// is built.
template <auto kMember>
std::string Fact() {
  return Plain(Facts().*kMember);
}
// Does for the graphics device what Fact does for the device facts.
template <auto kMember>
std::string Gpu() {
  return Plain(Engine::Current().Get<GraphicsDevice>().*kMember);
}

// One entry for each value of the enumeration up to `last`. A question that fails spoils only its own entry.
template <class E, class Ask>
std::string ListUpTo(E last, Ask ask) {
  std::string list;
  // Counts from 0 up to and including `last`, so the enumeration must start at 0 and have no gaps.
  // A number in between without an enumerator would still be cast and asked.
  for (int i = 0; i <= static_cast<int>(last); ++i) {
    const E each = static_cast<E>(i);
    try {
      // The answer is complete before anything is appended, so a question that throws leaves no
      // half entry in the list. With answers true and false, two values A and B would give "A:
      // True; B: False; ", provided FormatValue writes booleans that way.
      const std::string answer = Plain(ask(each));
      list += EnumName(each) + ": " + answer + "; ";
    } catch (const Exception&) {
      list += EnumName(each) + ": ERROR; ";
    }
  }
  return list;
}

// Decides the device type and the rows that only ask whether this is a phone, such as vibration
// and gyroscope. The editor and desktop platforms count as not mobile.
bool IsMobile() { return Facts().Platform == RuntimePlatform::Android || Facts().Platform == RuntimePlatform::IPhone; }
std::string OnPhones() { return Plain(IsMobile()); }

// Android counts as Linux because it runs on the Linux kernel. A platform without a case here,
// IPhone included, gives "Other".
std::string SystemFamily() {
  switch (Facts().Platform) {
    case RuntimePlatform::Android:
    case RuntimePlatform::Linux:
      return "Linux";
    case RuntimePlatform::WindowsEditor:
      return "Windows";
    default:
      return "Other";
  }
}

// Dxt5 is the last format asked. A format with a higher value would not appear in the row.
std::string TextureFormats() { return ListUpTo(TextureFormat::Dxt5, Texture::IsSupported); }
// Cameras draw into plain pixels, and blend there.
std::string RenderFormats() {
  // The answer comes from the format alone and not from the device: each uncompressed format
  // counts as supported. Two rows of kDevice share this function for that reason.
  return ListUpTo(TextureFormat::Dxt5, [](TextureFormat format) { return !Texture::IsCompressed(format); });
}

// The orientation is a template argument so that each of the four rows can name its own function
// without parameters.
template <ScreenOrientation kOrientation>
std::string MayRotateTo() {
  return Plain(Screen().MayRotateTo(kOrientation));
}

std::string SafeArea() {
  const Rectangle area = Screen().SafeArea();
  // Two decimals are always written, so a y of 44.5 appears as "y:44.50".
  return Format("(x:{0:0.00}, y:{1:0.00}, width:{2:0.00}, height:{3:0.00})", area.X, area.Y, area.Width, area.Height);
}

// Each entry is followed by a comma and a space, the last one too. A screen that reports no
// resolutions gives an empty text.
std::string Resolutions() {
  std::string list;
  for (const Resolution& each : Screen().Resolutions()) list += Plain(each) + ", ";
  return list;
}

// These are named arrays because a string literal cannot be a template argument, which IsGranted
// needs. They leave out the prefix that HasPermission adds.
constexpr char kCamera[] = "CAMERA";
constexpr char kMicrophone[] = "RECORD_AUDIO";
constexpr char kCoarseLocation[] = "ACCESS_COARSE_LOCATION";
constexpr char kFineLocation[] = "ACCESS_FINE_LOCATION";
constexpr char kReadStorage[] = "READ_EXTERNAL_STORAGE";
constexpr char kWriteStorage[] = "WRITE_EXTERNAL_STORAGE";

// Asks the Java side of the application about the current activity. CAMERA is sent as
// "android.permission.CAMERA", so callers must pass the short name. A JavaException from the
// bridge is not caught here but left to the caller.
bool HasPermission(const char* name) {
  return Platform::Get<IJavaBridge>()
      .Class("com.orvane.application.ApplicationActivity")
      .Field<JavaObject>("context")
      .Call<bool>("hasPermissionFor", device::AndroidComponentsProvider::CurrentActivity(),
                  std::string("android.permission.") + name);
}

template <const char* kName>
std::string IsGranted() {
  // Only a JavaException becomes "n/a". Other exceptions leave this function and reach whoever
  // asked for the row.
  try {
    return Plain(HasPermission(kName));
  } catch (const JavaException&) {  // not on Android
    return "n/a";
  }
}

// The values must stay consecutive from 0, as ListUpTo counts through them. A third one would also
// need a new `last` argument and its own case below, where whatever is not WebCam asks for the
// microphone.
enum class UserAuthorization { WebCam, Microphone };
std::string Authorizations() {
  return ListUpTo(UserAuthorization::Microphone, [](UserAuthorization each) {
    return HasPermission(each == UserAuthorization::WebCam ? kCamera : kMicrophone);
  });
}

std::string StackTraces() {
  // Exception is the last log kind asked, so it has to keep the highest value for the list to
  // cover them all.
  return ListUpTo(LogKind::Exception, [](LogKind kind) { return Platform::Get<IEngineLog>().GetStackTraceMode(kind); });
}

// The rows without a value show what neither the engine nor this device tells.
const Property kDevice[] = {
    {"Battery Level", [] { return Plain(Platform::Get<IDevice>().BatteryLevel()); }},
    {"Battery State", [] { return Plain(Platform::Get<IDevice>().GetBatteryStatus()); }},
    {"Copy Texture Supported", [] { return std::string("None"); }},
    {"Device Model", Fact<&DeviceFacts::Model>},
    {"Device Name", Fact<&DeviceFacts::Name>},
    {"Device Type", [] { return std::string(IsMobile() ? "Handheld" : "Desktop"); }},
    {"Device Unique Identifier", Fact<&DeviceFacts::UniqueId>},
    {"Graphics Device ID", Gpu<&GraphicsDevice::Id>},
    {"Graphics Device Name", Gpu<&GraphicsDevice::Name>},
    {"Graphics Device Type", Gpu<&GraphicsDevice::Api>},
    {"Graphics Device Vendor", Gpu<&GraphicsDevice::Vendor>},
    {"Graphics Device Vendor ID", Gpu<&GraphicsDevice::VendorId>},
    {"Graphics Device Version", Gpu<&GraphicsDevice::Version>},
    {"Graphics Device Memory Size", Gpu<&GraphicsDevice::MemoryMegabytes>},
    {"Graphics Device Multithreaded", No},
    {"Graphics Device Shader Level", Gpu<&GraphicsDevice::ShaderLevel>},
    {"Graphics Device UV Starts At Top", No},
    {"Has Dynamic Uniform Array Indexing in Fragment Shaders", No},
    {"Has Hidden Surface Removal on GPU", No},
    {"Max Cubemap Size", None},
    {"Max Texture Size", Gpu<&GraphicsDevice::MaxTextureSize>},
    {"Non-power-of-two (NPOT) Supported", Gpu<&GraphicsDevice::NpotSupport>},
    {"Operating System", Fact<&DeviceFacts::OperatingSystem>},
    {"Operating System Family", SystemFamily},
    {"Processor Count", Fact<&DeviceFacts::ProcessorCount>},
    {"Processor Frequency"},
    {"Processor Type", ProcessorType},
    {"Supported Render Target Count", Gpu<&GraphicsDevice::RenderTargetCount>},
    {"Supports 2D Array Textures", No},
    {"Supports 32 bits Index Buffer", Yes},
    {"Supports 3D Rdner Textures", No},
    {"Supports 3D Textures", Gpu<&GraphicsDevice::HasVolumeTextures>},
    {"Supports Accelerometer", OnPhones},
    {"Supports Async Compute", No},
    {"Supports Async GPU Readback", No},
    {"Supports Audio", Yes},
    {"Supports Compute Shaders", Gpu<&GraphicsDevice::HasComputeShaders>},
    {"Supports Cubemap Array Textures", No},
    {"Supports GPU Fence", No},
    {"Supports Gyroscope", OnPhones},
    {"Supports Hardware Quad Topology", No},
    {"Supports Image Effects", Gpu<&GraphicsDevice::HasImageEffects>},
    {"Supports Instancing", Gpu<&GraphicsDevice::HasInstancing>},
    {"Supports Location Service", OnPhones},
    {"Supports Mip Streaming", No},
    {"Supports Motion Vectors", No},
    {"Supports Multisample Auto Resolve", No},
    {"Supports Multisample Textures", None},
    {"Supports Raw Shadow Depth Sampling", No},
    {"Supports Render to Cubemap", Gpu<&GraphicsDevice::HasCubemapTargets>},
    {"Supports Separated Render Targets Blend", No},
    {"Supports Shadows", Gpu<&GraphicsDevice::HasShadows>},
    {"Supports Sparse Textures", Gpu<&GraphicsDevice::HasSparseTextures>},
    {"Supports Texture Wrap Mirror Once", None},
    {"Supports Vibration", OnPhones},
    {"System Memory Size", Fact<&DeviceFacts::MemoryMegabytes>},
    {"Uses Revered Z-Buffer", No},
    {"Supported Blending On Render Texture Formats", RenderFormats, true},
    {"Supported Render Texture Formats", RenderFormats, true},
    {"Supported Texture Formats", TextureFormats, true},
};

// OnCreated adds the rows in the order of this table. The resolutions come last and use the long
// form, since their text grows with the number of modes.
const Property kScreen[] = {
    {"Autorotate to Landcape Left", MayRotateTo<ScreenOrientation::LandscapeLeft>},
    {"Autorotate to Landcape Right", MayRotateTo<ScreenOrientation::LandscapeRight>},
    {"Autorotate to Portrait", MayRotateTo<ScreenOrientation::Portrait>},
    {"Autorotate to Portrait Upside Down", MayRotateTo<ScreenOrientation::PortraitUpsideDown>},
    {"Current Resolution", [] { return Plain(Resolution{Screen().Width(), Screen().Height()}); }},
    {"DPI", Fact<&DeviceFacts::Dpi>},
    {"Fullscreen"},
    {"Fullscreen Mode"},
    {"Height", [] { return Plain(Screen().Height()); }},
    {"Orientation", [] { return Plain(Screen().Orientation()); }},
    {"Safe Area", SafeArea},
    {"Sleep Timeout", [] { return Plain(Platform::Get<IDevice>().SleepTimeout()); }},
    {"Width", [] { return Plain(Screen().Width()); }},
    {"Resolutions", Resolutions, true},
};

// The client runs on Android.
const Property kIos[] = {
    {"Advertising ID"},
    {"Advertising Tracking Enabled"},
    {"Defer System Gestures Mode"},
    {"Generation"},
    {"Hide Home Button"},
    {"System Version"},
    {"Vendor Identifier"},
};

// Each row is its own instantiation of IsGranted, so one failing permission check does not affect
// the others.
const Property kAndroid[] = {
    {"Camera Permission", IsGranted<kCamera>},
    {"Coarse Location Permission", IsGranted<kCoarseLocation>},
    {"External Storage Read Permission", IsGranted<kReadStorage>},
    {"External Storage Write Permission", IsGranted<kWriteStorage>},
    {"Fine Location Permission", IsGranted<kFineLocation>},
    {"Microphone Permission", IsGranted<kMicrophone>},
};

// Mixes values read from the engine with fixed answers. Is Focused is not asked directly but
// derived: the application counts as focused while the engine is not paused.
const Property kApplication[] = {
    {"Absolute URL"},
    {"Background Loading Priority"},
    {"Build GUID (Globally Unique ID)"},
    {"Cloud Project ID"},
    {"Company Name"},
    {"Console Log Path"},
    {"Data Path", [] { return Platform::Get<Folders>().InstalledData; }},
    {"Identifier", Fact<&DeviceFacts::ApplicationId>},
    {"Installer Name"},
    {"Installer Mode"},
    {"Internet Reachability", [] { return Plain(Platform::Get<IDevice>().Reachability()); }},
    {"Is Batch Mode", No},
    {"Is Console Platform", No},
    {"Is Editor", Fact<&DeviceFacts::IsEditor>},
    {"Is Focused", [] { return Plain(!Engine::Current().IsPaused()); }},
    {"Is Mobile Platform", [] { return Plain(IsMobile()); }},
    {"Is Playing", Yes},
    {"Persistant Data Path", [] { return Platform::Get<Folders>().Persistent; }},
    {"Platform", Fact<&DeviceFacts::Platform>},
    {"Product Name", Fact<&DeviceFacts::ProductName>},
    {"Run in Background", No},
    {"Sandbox Type"},
    {"Streaming Assets Path", [] { return Platform::Get<Folders>().StreamingAssets; }},
    {"System Language", Fact<&DeviceFacts::Language>},
    {"Target Framerate", [] { return Plain(Platform::Get<IDevice>().TargetFrameRate); }},
    {"Temporary Cache PAth", [] { return Platform::Get<Folders>().TemporaryCache; }},
    {"Engine Version", Fact<&DeviceFacts::EngineVersion>},
    {"Version", Fact<&DeviceFacts::ApplicationVersion>},
    {"Build Tags"},
    {"Stack Trace Log Type", StackTraces},
    {"Has User Authorization", Authorizations},
};

}  // namespace

void DeviceInfoView::OnCreated() {
  // The base class sets up its part of the panel before rows are added.
  OverlayPanel::OnCreated();
  // Takes a span so that the tables, which differ in length, can share one loop. They have static
  // storage, so a reference to a Property stays valid for as long as the program runs.
  const auto add = [this](std::span<const Property> properties, GameObject& parent) {
    for (const Property& each : properties) {
      // IsLong picks the template, for texts such as format lists that need more room. Both
      // templates have the same type, so the choice is made between references and copies nothing.
      _rows.Add(each, parent, (each.IsLong ? LongPropertyTemplate : PropertyTemplate).Original());
    }
  };
  // All five tables go into the same _rows, which is why a single call in Refresh covers the whole
  // panel.
  add(kDevice, *DeviceProperties);
  add(kScreen, *ScreenProperties);
  add(kIos, *IosProperties);
  add(kAndroid, *AndroidProperties);
  add(kApplication, *ApplicationProperties);
}

}  // namespace qs::qa
