// Runs in an empty page before the game's own script. It gives the game its parameters, and reports errors of the page.
(() => {
  // The client puts the game's URL here.
  const query = decodeURI("MY_INJECTED_SEARCH_PARAMS").split("?")[1] || "";
  const parameters = query.split("&").map((pair) => pair.split("="));

  const read = (name, otherwise) => {
    const found = parameters.find((pair) => pair[0] === name);
    return (found && found[1]) || otherwise;
  };
  const readNumber = (name, otherwise) => Number(read(name, otherwise));
  const readJson = (name, otherwise) => JSON.parse(read(name, otherwise));
  const readFlag = (name) => {
    const value = read(name);
    if (value === undefined) return false;
    return isNaN(value) ? value.toLowerCase().replace("false", "") !== "" : Number(value) !== 0;
  };

  const send = (command, payload) => window.Engine.call([command, 0, 0, payload].join(","));
  const sendError = (command, message) => send(command, encodeURI(JSON.stringify({ level: "error", message })));

  const pellacor = { game_config: {} };
  const config = pellacor.game_config;
  if (read("variation")) pellacor.variation = read("variation");
  pellacor.appType = "engine";
  pellacor.game_id = readNumber("game_id", 0);
  pellacor.game_session_id = read("game_session_id", "");
  pellacor.platform_account_id = read("platform_account_id", "");
  pellacor.server_host = read("server_host", "");
  pellacor.clearRecoveryData = readFlag("clearRecoveryData");
  window.pellacor = pellacor;
  window.callbacks = {};

  if (read("serviceUrlOverride")) config.serviceUrlOverride = read("serviceUrlOverride");
  config.client = read("client_type", "");
  config.device = read("device_type", "");
  config.gameWidth = readNumber("gameWidth", 0);
  config.gameHeight = readNumber("gameHeight", 0);
  config.gameX = readNumber("gameX", 0);
  config.gameY = readNumber("gameY", 0);
  config.betIndex = readJson("betIndex", "0");
  config.bets = readJson("bets", "[]");
  config.muted = readFlag("muted");
  if (read("mobileTargetFramerate")) config.mobileTargetFramerate = readNumber("mobileTargetFramerate");
  if (read("lowQualityAssets", "false") !== "false") config.mobileOverrideFolder = "mobile/low";
  if (read("customConfig")) {
    try {
      console.log("Applying custom configuration properties... " + read("customConfig"));
      Object.assign(config, readJson("customConfig"));
    } catch (error) {
      console.error("Error applying custom configuration properties");
    }
  }
  if (read("bets_enabled")) config.bets_enabled = readJson("bets_enabled");
  if (read("scale_factors")) config.scale_factors = readJson("scale_factors");
  if (readNumber("minBetLevel", -1) !== -1) config.minBetLevel = readNumber("minBetLevel");
  if (readNumber("maxBetLevel", -1) !== -1) config.maxBetLevel = readNumber("maxBetLevel");
  config.jackpotLevels = readJson("jackpotLevels", "[]");
  config.jackpotTickerLevels = readJson("jackpotTickerLevels", "[]");
  config.jackpotTickingIntervals = readJson("jackpotTickingIntervals", "[]");
  config.jackpotTypes = readJson("jackpotTypes", "[]");
  if (read("locale")) config.locale = read("locale");
  config.balance = readNumber("balance", 0);
  if (readNumber("universalVariation", -1) !== -1) config.universalVariation = readNumber("universalVariation");

  // The channel to the client. Elsewhere the web view or an earlier script provides it.
  const device = read("runtime_device");
  if (device === "engine_webgl") {
    window.Engine = { call: (message) => window.parent.engineWebView.sendMessage("WebViewObject", message) };
  }

  window.addEventListener("error", (event) => sendError("logToEngine", String(event.message || event)));
  window.addEventListener("unhandledrejection", (event) =>
    sendError("unhandled_promise_rejection", JSON.stringify(event.reason)));
  if (config.balance > Number.MAX_SAFE_INTEGER || config.balance < 0) send("unhandled_promise_rejection", "");

  // Until the client stops it, shows that the game's script has been compiled.
  if (device === "chromium") {
    window.frontendTimerActive = true;
    const timer = setInterval(() => {
      if (!window.frontendTimerActive) {
        clearInterval(timer);
      } else if (window.pellacor.Game && window.Engine) {
        send("frontend_jit_complete", "");
      }
    }, 33);
  }

  // Finds a node of a scene by the names on the way to it.
  const findNode = (file, path) => {
    const roots = Object.values(window.tessaline.Roots);
    let node = roots.find((root) => String(root.assetId).includes(file));
    for (const name of path.split("/")) node = node && node.orderedChildren.find((child) => child.name === name);
    return node;
  };

  // Answers with the node's element id. Always answers: the client matches answers to its calls by their order.
  window.findPath = (file, path) => {
    let foundId = 0;
    try {
      const node = findNode(file, path);
      if (node) foundId = node.elementId;
    } catch (error) {
      console.error("Cannot search the scene: " + error);
    }
    send("findPath", JSON.stringify({ foundId }));
  };
})();
