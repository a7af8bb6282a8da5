/*
 * Registers the Java classes that need no state of their own here, partly through the helpers of
 * the client's tests and partly by hand.
 */
#include "sandbox/phone/java_classes.h"

#include "client/core/device/testing/java_classes.h"
#include "client/core/monitoring/testing/new_relic_classes.h"
#include "engine/log/engine_log.h"

namespace qs::sandbox {

void AddJavaClasses(FakeJavaBridge& java) {
  device::AddDeviceFacts(java);
  device::AddDiskUtils(java);
  device::AddDecompress(java);
  device::AddBrowser(java);
  monitoring::AddNewRelic(java);
  for (const char* each :
       {"AnrReporterNR", "LogSnatcher", "AnrAllThreadsFilter", "AnrMainOnlyFilter", "AnrNamePrefixesFilter"}) {
    // These get no answers for their methods, only their names.
    java.AddClass("com.orvane.android.anrtools." + std::string(each));
  }
  // Mails end in the folder in which the client has put their attachments.
  java.OnCall("net.opencoding.console.Email", "addAttachment", [](const JavaArguments& arguments) {
    WriteToEngineLog(LogKind::Log, "A mail with " + arguments.at(0).As<std::string>() + " waits to be sent");
  });
  // The id is read now, not at the call, so the device must be in place on the platform first.
  java.Answer("com.orvane.android.DeviceIdentificationProvider", "getUniqueDeviceID",
              Platform::Get<IDevice>().Facts.UniqueId);
}

}  // namespace qs::sandbox
