/*
 * Ties four device interfaces to their implementations in the container it is given, so that
 * callers can ask for an interface without including the headers of the impl folder.
 */
#include "client/device/device_services.h"

#include "base/container.h"
#include "client/device/impl/application_context.h"
#include "client/device/impl/file_manager.h"
#include "client/device/impl/persistent_store_manager.h"
#include "client/device/impl/url_opener.h"

namespace qs::device {

void BindDeviceServices(Container& container) {
  container.Bind<PersistentStoreManager>().As<IPersistentStoreManager>();
  container.Bind<ApplicationContext>().As<IApplicationContext>();
  container.Bind<FileManager>().As<IFileManager>();
  container.Bind<UrlOpener>().As<IUrlOpener>();
}

}  // namespace qs::device
