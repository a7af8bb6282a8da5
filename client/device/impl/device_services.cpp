#include "client/device/device_services.h"

#include "base/container.h"
#include "client/device/impl/application_context.h"
#include "client/device/impl/file_manager.h"
#include "client/device/impl/persistent_store_manager.h"

namespace qs::device {

void BindDeviceServices(Container& container) {
  container.Bind<PersistentStoreManager>().As<IPersistentStoreManager>();
  container.Bind<ApplicationContext>().As<IApplicationContext>();
  container.Bind<FileManager>().As<IFileManager>();
}

}  // namespace qs::device
