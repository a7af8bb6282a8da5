#pragma once

namespace qs::app {

// Where all lines of the client go, and which. A build with the debug console tells more.
void SetUpLogs(bool isDebugConsoleEnabled);

}  // namespace qs::app
