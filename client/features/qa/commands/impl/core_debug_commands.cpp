/*
 * Gives the QA console commands that try out alarms, asset bundle variants, memory and crash
 * reports, the health overlay, storage, the screen's shape and several services. A command class
 * names its commands in Describe and ties them to a method, to a toggle of three functions, or to
 * a function whose text is the result. The services come in through field initialisers, so they
 * must be bound before a command object is built. State is mostly left in those services; a
 * command object keeps little beyond its references. The constants at the end are what connects
 * the classes to the console.
 */
#include <functional>
#include <memory>
#include <new>
#include <string>
#include <vector>

#include "base/enum_name.h"
#include "base/format.h"
#include "base/log/log.h"
#include "client/core/app/alarm_scheduler.h"
#include "client/core/app/time_manager.h"
#include "client/core/app/ui_state_model.h"
#include "client/core/assets/asset_bundle_variant_provider.h"
#include "client/core/debug/debug_command.h"
#include "client/core/device/disk_usage.h"
#include "client/core/monitoring/new_relic_service.h"
#include "client/core/network/push/messaging_model.h"
#include "client/core/utils/disk_utility.h"
#include "client/features/liveops/live_ops_service.h"
#include "client/features/lobby/intercom_model.h"
#include "client/features/qa/overlay/app_health_canary.h"
#include "client/features/qa/profiling/profiling_tools.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definition.h"
#include "client/gui/views/view_layer_names.h"
#include "engine/assets/assets.h"
#include "engine/engine.h"
#include "engine/files/files.h"
#include "engine/files/folders.h"
#include "engine/files/path.h"
#include "engine/graphics/texture.h"
#include "engine/input/screen.h"
#include "engine/log/engine_log.h"
#include "engine/platform.h"
#include "engine/scene/scene.h"

// Commands for the client's core services and the device.
namespace qs::qa {
namespace {

// Serves both as the factor from megabytes to bytes and as the size of one write. The 64-bit type
// matters: 4096 megabytes are 4,294,967,296 bytes, which a 32-bit product could not hold.
constexpr std::int64_t kMegabyte = 1'048'576;

// Shows how a service treats an alarm that fails, and those that are due at the same time.
class AlarmDebugCommand : public debug::DebugCommand {
 protected:
  // One delay for single and repeated alarms. Because it is the same for the three alarms of
  // TestAlarmsWithException, they fall due together.
  inline static const TimeSpan kDelay = TimeSpan::FromSeconds(1);

  // The name is just a label for log lines and exception texts. Which service really gets the
  // alarm is decided by the subclass in Schedule, so the two must be kept in step.
  explicit AlarmDebugCommand(std::string service) : _service(std::move(service)) {}

  // Subclasses call this from their own Describe. The methods are registered on this base class
  // and reach the right service through the virtual Schedule. The name of the third command is a
  // parameter because the two subclasses spell it differently.
  void DescribeAlarms(debug::CommandList& commands, std::string_view group, std::string_view nameForSeveral) {
    using Self = AlarmDebugCommand;
    commands.Add("TestAlarm", this, &Self::TestAlarm,
                 {.Group = group, .Description = "Adds an alarm that triggers after 1 seconds"});
    commands.Add("TestAlarmWithException", this, &Self::TestAlarmWithException,
                 {.Group = group, .Description = "Adds an alarm that triggers after 1 seconds an throw an exception"});
    commands.Add(nameForSeveral, this, &Self::TestAlarmsWithException,
                 {.Group = group, .Description = "Adds alarms that triggers after 1 seconds an throw an exception"});
  }

  // Must hand the callback to the service under test, to be run once after kDelay. The test
  // methods rely on nothing else from a subclass.
  virtual void Schedule(Action callback) = 0;

 private:
  void TestAlarm() { Schedule(Alarm("Alarm")); }
  void TestAlarmWithException() { Schedule(FailingAlarm("Alarm")); }
  // The failing alarm stands between two good ones on purpose. If a service keeps failures apart,
  // the log shows the first, second and third alarm as triggered, with the exception after the
  // second. A missing third line means that the failure stopped the alarms behind it.
  void TestAlarmsWithException() {
    Schedule(Alarm("First Alarm"));
    Schedule(FailingAlarm("Second Alarm"));
    Schedule(Alarm("Third Alarm"));
  }

  // The lambda keeps the bare pointer and runs a second later, so the name must be a string
  // literal or something else that lives as long. The object itself must also still exist then, as
  // _service is read when the alarm fires.
  Action Alarm(const char* name) {
    return {this, [this, name] { Log::Warn(this, "{0} Triggered from {1}", name, _service); }};
  }
  // Runs an ordinary alarm first and throws afterwards. The log line therefore proves that the
  // callback was reached, and the service's name in the exception tells which of the two services
  // it came from.
  Action FailingAlarm(const char* name) {
    return {this, [this, alarm = Alarm(name)] {
              alarm();
              throw Exception("Test Alarm Exception from " + _service);
            }};
  }

  const std::string _service;
};

class TimeManagerDebugCommand final : public AlarmDebugCommand {
 public:
  TimeManagerDebugCommand() : AlarmDebugCommand("TimeManager") {}

 private:
  void Describe(debug::CommandList& commands) override {
    // The misspelt name is what the consoles of testers remember among the recent commands.
    DescribeAlarms(commands, debug::groups::kTimeManager, "TestAlarsmWithException");
  }
  // A one-time alarm at the time manager. The callback is moved because nothing here needs it
  // afterwards.
  void Schedule(Action callback) override { _timeManager.AddAlarm(kDelay, std::move(callback)); }

  app::ITimeManager& _timeManager = Inject<app::ITimeManager>();
};

// Runs the same three tests as the time manager's class against the alarm scheduler, and adds two
// for repeating alarms, which are scheduled through a separate method.
class AlarmSchedulerDebugCommand final : public AlarmDebugCommand {
 public:
  AlarmSchedulerDebugCommand() : AlarmDebugCommand("AlarmScheduler") {}

 private:
  using Self = AlarmSchedulerDebugCommand;

  void Describe(debug::CommandList& commands) override {
    using debug::groups::kAlarmScheduler;
    DescribeAlarms(commands, kAlarmScheduler, "TestAlarmsWithException");
    commands.Add("TestRepeatAlarm", this, &Self::TestRepeatAlarm,
                 {.Group = kAlarmScheduler,
                  .Description = "Schedules a repeating alarm that triggers every second for 5 times"});
    commands.Add("TestRepeatAlarmWithException", this, &Self::TestRepeatAlarmWithException,
                 {.Group = kAlarmScheduler,
                  .Description = "Schedules a repeating alarm that triggers every second for 5 times and throws an "
                                 "exception on the second invocation"});
  }
  // This is the one-time call. Repeating alarms go through Repeat, since they need a handle with
  // which to cancel themselves.
  void Schedule(Action callback) override { _scheduler.ScheduleAlarm(kDelay, std::move(callback)); }

  // The callback must end the alarm itself, as no number of runs is given to the scheduler. Counts
  // 1 to 4 are just logged; at 5 the line is logged first and then the alarm is cancelled, which
  // gives five lines.
  void TestRepeatAlarm() {
    Repeat([this](app::IAlarm& alarm, int count) {
      Log::Warn(this, "repeatAlarm Triggered count {0} from AlarmScheduler", count);
      if (count > 4) alarm.Cancel();
    });
  }
  // The scheduler ends an alarm whose callback fails. The error is logged only if it doesn't.
  void TestRepeatAlarmWithException() {
    // Runs 1 and 2 are logged and run 2 throws, so normally the log ends there. Should the alarm
    // go on, runs 3 and 4 return early, and run 5 cancels it and logs the error, so that a failed
    // test doesn't repeat for good.
    Repeat([this](app::IAlarm& alarm, int count) {
      Log::Warn(this, "RepeatAlarm Triggered count {0} from AlarmScheduler", count);
      if (count == 2) throw Exception("Test RepeatAlarm Exception from AlarmScheduler");
      if (count < 5) return;
      alarm.Cancel();
      Log::Error(this, "RepeatAlarm from AlarmScheduler should be {0}", count);
    });
  }
  // Gives the callback its own alarm and the number of the run, starting at 1. The count goes up
  // before the callback is called, so a run that throws is counted too and the next one would not
  // repeat its number.
  void Repeat(std::function<void(app::IAlarm&, int)> run) {
    // The callback has to exist before the scheduler returns the alarm that it needs. This shared
    // record closes the gap: the callback holds it from the start, and the alarm is filled in
    // afterwards.
    struct Repetition {
      std::shared_ptr<app::IAlarm> Alarm;
      int Count = 0;
    };
    const auto repetition = std::make_shared<Repetition>();
    // The callback dereferences the alarm, so its first run must come after this assignment. That
    // holds as long as the scheduler waits for the delay and doesn't run the callback inside this
    // call.
    repetition->Alarm = _scheduler.ScheduleRepeatAlarm(
        kDelay, {this, [run = std::move(run), repetition] { run(*repetition->Alarm, ++repetition->Count); }});
  }

  app::IAlarmScheduler& _scheduler = Inject<app::IAlarmScheduler>();
};

// Two ways back from ETC2 are offered, and they differ: switching the toggle off sets an override
// to the default variant, while the clear command removes the override.
class AssetBundlesDebugCommand final : public debug::DebugCommand {
  using Variant = assets::AssetBundleVariant;

  void Describe(debug::CommandList& commands) override {
    using debug::groups::kAssetBundles;
    commands.Add("ClearAssetBundlesVariantOverrideCommand", this,
                 &AssetBundlesDebugCommand::ClearAssetBundlesVariantOverrideCommand,
                 {.Group = kAssetBundles, .Description = "Clears asset bundle variant override"});
    // The toggle asks the provider for the variant in use and keeps no flag of its own. It
    // therefore also shows as on when something else has chosen ETC2.
    commands.Add("SwitchAssetBundlesVariantToETC2",
                 debug::DebugToggle{[this] { return _variant.AssetBundleVariant() == Variant::Etc2; },
                                    [this] { _variant.SetAssetBundleVariantOverride(Variant::Etc2); },
                                    [this] { _variant.SetAssetBundleVariantOverride(Variant::Default); }},
                 {.Group = kAssetBundles, .Description = "Switches asset bundle variant"});
  }

  void ClearAssetBundlesVariantOverrideCommand() { _variant.ClearAssetBundleVariantOverride(); }

  assets::IAssetBundleVariantProvider& _variant = Inject<assets::IAssetBundleVariantProvider>();
};

// Shows the disk's space, and tests how the device and the monitoring report a lack of memory and failures.
class KernwellDebugCommand final : public debug::DebugCommand {
  using Self = KernwellDebugCommand;

  void Describe(debug::CommandList& commands) override {
    // Saves repeating the notes of the four tests, and marks them all as important to QA. It takes
    // methods without parameters or result.
    const auto addTest = [&](const char* name, void (Self::*method)(), std::string_view group) {
      commands.Add(name, this, method, {.Group = group, .IsImportantToQa = true});
    };
    addTest("TestMemoryAdviceAPIWithMemoryFill", &Self::TestMemoryAdviceAPIWithMemoryFill, debug::groups::kAppHealth);
    addTest("TestNewRelicFillMemoryWithTexturesCrash", &Self::TestNewRelicFillMemoryWithTexturesCrash,
            debug::groups::kNewRelic);
    addTest("TestNewRelicNullReferenceCrash", &Self::TestNewRelicNullReferenceCrash, debug::groups::kNewRelic);
    addTest("TestNewRelicException", &Self::TestNewRelicException, debug::groups::kNewRelic);

    using device::IDiskUsage;
    using utils::DiskUtility;
    // The inner function runs long after Describe has returned, so it captures by copy; references
    // to these parameters would dangle. Just the pointer to the pattern is copied, which is why
    // the pattern must be a literal. The disk is asked again at each run, so the figures are
    // current.
    const auto addSpace = [&](const char* name, const char* pattern, auto first, auto second) {
      commands.Add(name,
                   [=] {
                     IDiskUsage& disk = device::DiskUsage::Instance();
                     return Format(pattern, DiskUtility::BytesToMegaBytes((disk.*first)()),
                                   DiskUtility::BytesToMegaBytes((disk.*second)()));
                   },
                   {.Group = debug::groups::kSettings});
    };
    // The order of the two methods must follow the pattern: the first fills {0} and the second
    // {1}. Both are byte counts, turned into megabytes before they are shown.
    addSpace("FreeSpaceUsableSpace", "Free Space: {0:N0}mb\nUsable Space: {1:N0}mb", &IDiskUsage::FreeSpace,
             &IDiskUsage::UsableSpace);
    addSpace("UsedSpaceTotalSpace", "Used Space: {0:N0}mb\nTotal Space: {1:N0}mb", &IDiskUsage::UsedSpace,
             &IDiskUsage::TotalSpace);
  }

  // The textures stay in memory until the client next unloads unused assets, for example at a soft restart.
  void TestMemoryAdviceAPIWithMemoryFill() {
    // At four bytes a pixel, one texture of 4096 x 4096 takes 67,108,864 bytes, or 64 megabytes,
    // and the four together take 256.
    constexpr int kTextures = 4;
    constexpr int kSide = 4096;
    // The bundle is made at the first run and used again by later ones.
    if (!_filling) _filling = Assets::Current().Create("MemoryFill");
    for (int i = 0; i < kTextures; ++i) {
      const auto texture = Make<Texture>(kSide, kSide);
      // The size of the buffer is worked out from the format that the texture really has, so it
      // fits whatever the default format is. The buffer is a temporary and is freed after the
      // upload; what is meant to stay is the texture.
      texture->Upload(std::vector<std::uint8_t>(Texture::ByteCount(kSide, kSide, texture->Format())));
      _filling->Add(Format("{0}.png", i), texture);
    }
    // The number of textures comes from the constant, but their size is written out in the text
    // and must be changed by hand together with kSide.
    Platform::Get<IEngineLog>().Info(Format("[AndroidMemoryAdvice] Fake 4096 x 4096 textures added: {0}", kTextures));
  }

  // Ends the process as a failed allocation does, but without filling the memory of the tester's device. Where the
  // monitoring has no native agent that could end it, as in a test, the exception is thrown.
  void TestNewRelicFillMemoryWithTexturesCrash() {
    // If this call returns, the throw below takes over, with the exception type that a failed
    // allocation has in C++.
    _monitoring.CrashNow("Out of memory");
    throw std::bad_alloc();
  }

  // Creates an object, destroys it at once and then throws an exception with the text of a null
  // reference. No null pointer is touched, since in C++ that would be undefined behaviour and not
  // a failure that can be relied on. For the handlers it is an exception like that of
  // TestNewRelicException.
  void TestNewRelicNullReferenceCrash() {
    DestroyNow(Engine::Current().GetScene().Create("GO"));
    throw Exception("Object reference not set to an instance of an object");
  }

  void TestNewRelicException() { throw Exception("Test new relic exception"); }

  // Empty until the first memory test, then kept for the life of this command object.
  std::shared_ptr<Bundle> _filling;
  monitoring::INewRelicService& _monitoring = Inject<monitoring::INewRelicService>();
};

// Shows the overlay that measures the running client.
class AppHealthCanaryDebugCommand final : public debug::DebugCommand {
 public:
  // Listens from the start, whether the overlay is shown or not, so the profiling tools learn of
  // each change of state that is announced while this object lives.
  AppHealthCanaryDebugCommand() {
    _uiState.StateChanged += {this, [this](auto, app::UIState state) { SetState(state); }};
  }

 private:
  void Describe(debug::CommandList& commands) override {
    // Whether the toggle is on is asked of the overlay itself, so it stays right if the overlay is
    // shown or hidden from elsewhere.
    commands.Add("AppHealthCanary",
                 debug::DebugToggle{&IsAppHealthCanaryShown, [this] { Enable(); }, [this] { Disable(); }},
                 {.Group = debug::groups::kAppHealth, .Description = "Enables Zoz Izozod Areder"});
    // The state shown is that of the memory tool. Switching on without the overlay leaves the tool
    // alone, so the toggle then still reads as off.
    commands.Add("PrintLogToFile",
                 debug::DebugToggle{[this] { return _tools.Memory.PrintLogToFileEnabled(); },
                                    [this] { EnablePrintLogToFile(); }, [this] { DisablePrintLogToFile(); }},
                 {.Group = debug::groups::kAppHealth, .Description = "Enables PrintLogToFile"});
  }

  void Enable() {
    // A false result ends the method before anything is logged or written.
    if (!ShowAppHealthCanary()) return;
    Log::Info(this, "Enabling app-health-canary.");
    // StateChanged speaks up at changes alone, so the state already in force is written here by
    // hand. There must be a current state, because the pointer is dereferenced unchecked.
    SetState(_uiState.State().Value()->Location);
  }
  void Disable() {
    if (HideAppHealthCanary()) Log::Info(this, "Disabling app-health-canary.");
  }
  // The tools take the state as text, so the enum's name is stored and not its number.
  void SetState(app::UIState state) { _tools.Subject.CurrentGameState = EnumName(state); }

  // Both do nothing without the overlay.
  void EnablePrintLogToFile() {
    if (!IsAppHealthCanaryShown()) return;
    _tools.Memory.EnablePrintLogToFile();
    Log::Info(this, "Enabling PrintLogToFile.");
  }
  void DisablePrintLogToFile() {
    if (!IsAppHealthCanaryShown()) return;
    _tools.Memory.DisablePrintLogToFile();
    Log::Info(this, "Disabling PrintLogToFile.");
  }

  // Comes from the engine and not from the container, so the engine must be running when this
  // object is built.
  ProfilingTools& _tools = Engine::Current().Get<ProfilingTools>();
  app::IUIStateModel& _uiState = Inject<app::IUIStateModel>();
};

// Fills the device's storage with files, to try what the client does when it is full.
class GameAssetModelDebugCommand final : public debug::DebugCommand {
  using Self = GameAssetModelDebugCommand;

  void Describe(debug::CommandList& commands) override {
    using debug::groups::kGame;
    commands.Add("FillStorage", this, &Self::FillStorage, {.Group = kGame, .Parameters = {{"fileSizeInMegabytes"}}});
    commands.Add("FillStoragePrecisely", this, &Self::FillStoragePrecisely,
                 {.Group = kGame, .Parameters = {{"fileSizeInBytes"}}});
    commands.Add("RemoveGarbageFiles", this, &Self::RemoveGarbageFiles, {.Group = kGame});
  }

  // The factor makes the product 64 bits wide: 3000 megabytes become 3,145,728,000 bytes, more
  // than a 32-bit integer holds.
  void FillStorage(std::int32_t fileSizeInMegabytes) {
    const std::string path = WriteGarbage(fileSizeInMegabytes * kMegabyte);
    Log::Info(this, "Create garbage file: {0} of size {1}", path, fileSizeInMegabytes);
    PrintFreeSpace();
  }
  // The size is a 32-bit number of bytes, so one call can write at most 2,147,483,647 bytes, one
  // short of 2 gigabytes. Larger amounts need FillStorage or several calls, which add up.
  void FillStoragePrecisely(std::int32_t fileSizeInBytes) {
    const std::string path = WriteGarbage(fileSizeInBytes);
    Log::Info(this, "Create garbage file: {0} of size {1} bytes", path, fileSizeInBytes);
    PrintFreeSpace();
  }
  // Deletes the whole folder, and with it the files of earlier runs too. The free space is printed
  // after that, so it shows the result.
  void RemoveGarbageFiles() {
    Platform::Get<IFiles>().Delete(GarbageDirectory());
    Log::Info(this, "Remove all garbage");
    PrintFreeSpace();
  }

  // Writing and removing both take the folder from here; if they named it separately, a change to
  // one would leave files behind. It lies in the persistent folder, so the files outlast a
  // restart.
  static std::string GarbageDirectory() { return JoinPath(Platform::Get<Folders>().Persistent, "Garbage"); }

  // Returns the path of the new file.
  static std::string WriteGarbage(std::int64_t size) {
    auto& files = Platform::Get<IFiles>();
    // The current ticks in the name give a later call a new file, so repeated fills add up and
    // don't replace one another.
    const std::string path = JoinPath(GarbageDirectory(), Format("Garbage{0}.data", DateTime::Now().Ticks()));
    // Creates the file before the loop, so a size of zero or less still leaves an empty file at
    // the path returned.
    files.Write(path, "");
    // One block of zeros is used for all the writes, so filling gigabytes of storage costs about
    // one megabyte of memory.
    const std::string block(kMegabyte, '\0');
    // The last write is cut to what remains. For 2,500,000 bytes the loop appends 1,048,576 twice
    // and then 402,848; after that the remainder is negative and the loop ends. The view cuts the
    // block without copying it.
    for (std::int64_t left = size; left > 0; left -= kMegabyte) {
      files.Append(path, std::string_view(block).substr(0, static_cast<std::size_t>(std::min(left, kMegabyte))));
    }
    return path;
  }

  void PrintFreeSpace() {
    // The two figures come from two different classes, the first in megabytes and the second in
    // bytes, and are read one after the other.
    Log::Info(this, "SpaceLeft: {0:N0} Mb or {1:N0} bytes", utils::DiskUtility::Instance().FreeSpace(),
              device::DiskUsage::Instance().FreeSpace());
  }
};

// Gives the screen another shape. The layout of a native slot game depends on it.
class TolvarScreenDebugCommand final : public debug::DebugCommand {
  using Self = TolvarScreenDebugCommand;

  void Describe(debug::CommandList& commands) override {
    const debug::CommandNotes notes{.Group = debug::groups::kScreen};
    commands.Add("Set4by3Screen", this, &Self::SetShape<4, 3>, notes);
    commands.Add("Set16by9Screen", this, &Self::SetShape<16, 9>, notes);
    commands.Add("Set16by10Screen", this, &Self::SetShape<16, 10>, notes);
    commands.Add("Set2by1Screen", this, &Self::SetShape<2, 1>, notes);
  }

  // The shape is a template argument, so each one becomes a method without parameters that a
  // command can name.
  template <int kWidth, int kHeight>
  void SetShape() {
    auto& screen = Platform::Get<IScreen>();
    const int height = screen.Height();
    // The height stays and the width follows from it, so trying several shapes in turn doesn't
    // shrink the picture. At a height of 1080, 4:3 gives 1440, 16:9 gives 1920, 16:10 gives 1728
    // and 2:1 gives 2160. A fraction is cut off: 750 at 16:9 becomes 1333.
    screen.SetResolution(static_cast<int>(static_cast<float>(height) * kWidth / kHeight), height, /*fullScreen=*/true);
  }
};

// Passes both commands straight to the messaging model, without asking first whether it is
// connected.
class MessagingDebugCommand final : public debug::DebugCommand {
  void Describe(debug::CommandList& commands) override {
    commands.Add("Connect", this, &MessagingDebugCommand::Connect, {.Group = debug::groups::kMessaging});
    commands.Add("Disconnect", this, &MessagingDebugCommand::Disconnect, {.Group = debug::groups::kMessaging});
  }

  void Connect() { _messaging.Connect(); }
  void Disconnect() { _messaging.Disconnect(); }

  network::push::IMessagingModel& _messaging = Inject<network::push::IMessagingModel>();
};

// The flag lives in the service and the toggle reads it there, so it also shows changes made by
// other code.
class LiveOpsDebugCommand final : public debug::DebugCommand {
  void Describe(debug::CommandList& commands) override {
    commands.Add("LiveOpsDebug",
                 debug::DebugToggle{[this] { return _liveOps.IsDebug; }, [this] { _liveOps.IsDebug = true; },
                                    [this] { _liveOps.IsDebug = false; }},
                 {.Group = debug::groups::kLiveOps});
  }

  liveops::ILiveOpsService& _liveOps = Inject<liveops::ILiveOpsService>();
};

// Reads whether Intercom is enabled when the command runs. PresentMessenger makes no such check
// itself, so ask IsEnabled first if nothing appears.
class IntercomModelDebugCommand final : public debug::DebugCommand {
  void Describe(debug::CommandList& commands) override {
    using debug::groups::kIntercom;
    commands.Add("PresentMessenger", this, &IntercomModelDebugCommand::PresentMessenger,
                 {.Group = kIntercom, .Description = "Show the Intercom conversation list (Intercom must be enabled)"});
    commands.Add("IsEnabled", [this] { return Format("IsEnabled: {0}", _intercom.IsEnabled().Value()); },
                 {.Group = kIntercom, .Description = "Is Intercom enabled"});
  }

  void PresentMessenger() { _intercom.PresentMessenger(); }

  lobby::IIntercomModel& _intercom = Inject<lobby::IIntercomModel>();
};

class ViewManagerDebugCommand final : public debug::DebugCommand {
  void Describe(debug::CommandList& commands) override {
    commands.Add("ShowBrokenView", this, &ViewManagerDebugCommand::ShowBrokenView);
  }

  // There is no such template.
  void ShowBrokenView() {
    // The definition is built here because the regular ones have templates. It names a popup layer
    // and blocks the back button like a real popup, which shows how the view manager copes when
    // the template can't be found.
    _viewManager.OpenView(std::make_shared<const views::ViewDefinition>(
        views::ViewDefinition{.ViewId = "Bricked",
                              .LayerId = views::ViewLayerNames::PopupsUpper,
                              .LandscapeAssetPath = "Bricked",
                              .BlocksBackButton = true}));
  }

  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
};

// Tries the console's list of choices for a parameter: the options are offered for selectedColor,
// and the method logs the text it receives without comparing it with them.
class TestDebugCommand final : public debug::DebugCommand {
  void Describe(debug::CommandList& commands) override {
    commands.Add(
        "ParameterOptionsDropDownTestCommand", this, &TestDebugCommand::ParameterOptionsDropDownTestCommand,
        {.Group = debug::groups::kTestDebug, .Parameters = {{"selectedColor"}}, .Options = {"Red", "Green", "Blue"}});
  }

  void ParameterOptionsDropDownTestCommand(const std::string& selectedColor) {
    Platform::Get<IEngineLog>().Info("ParameterOptionsDropDownTestCommand SelectedColor:" + selectedColor);
  }
};

// The classes above sit in an unnamed namespace, so no other source file can refer to them. A new
// command class needs a line of its own here, or nothing will use it.
const debug::DebugCommandClass<AlarmSchedulerDebugCommand> kAlarmSchedulerCommands;
const debug::DebugCommandClass<TimeManagerDebugCommand> kTimeManagerCommands;
const debug::DebugCommandClass<AssetBundlesDebugCommand> kAssetBundlesCommands;
const debug::DebugCommandClass<KernwellDebugCommand> kKernwellCommands;
const debug::DebugCommandClass<AppHealthCanaryDebugCommand> kAppHealthCommands;
const debug::DebugCommandClass<GameAssetModelDebugCommand> kGameAssetCommands;
const debug::DebugCommandClass<TolvarScreenDebugCommand> kScreenCommands;
const debug::DebugCommandClass<MessagingDebugCommand> kMessagingCommands;
const debug::DebugCommandClass<LiveOpsDebugCommand> kLiveOpsCommands;
const debug::DebugCommandClass<IntercomModelDebugCommand> kIntercomCommands;
const debug::DebugCommandClass<ViewManagerDebugCommand> kViewManagerCommands;
const debug::DebugCommandClass<TestDebugCommand> kTestCommands;

}  // namespace
}  // namespace qs::qa
