"""Runs run_tests on scripts that behave like a GoogleTest program."""
import os
import pathlib
import re
import subprocess
import sys
import tempfile
import unittest

TOOL = pathlib.Path(__file__).resolve().parent.parent / "run_tests"

# A test's name says what it does. TESTS and LEAKS_ALWAYS are defined before this text.
PROGRAM = """
import os, signal, sys

if "--gtest_list_tests" in sys.argv:
    print("Running main() from gtest_main.cc")
    for test in TESTS:
        print("{}.\\n  {}  # GetParam() = 1".format(*test.split(".")))
    sys.exit(0)

filters = [each.split("=")[1].split(":") for each in sys.argv if each.startswith("--gtest_filter=")]
tests = [each for each in TESTS if not filters or each in filters[0]]
for test in tests:
    print("[ RUN      ]", test, flush=True)
    if "Crashes" in test:
        os.kill(os.getpid(), signal.SIGKILL)
    if "Exits" in test:
        sys.exit(0)
    print("[  FAILED  ]" if "Fails" in test else "[       OK ]", test)
print(f"[==========] {len(tests)} tests from 1 test suite ran. (0 ms total)")
leaks = LEAKS_ALWAYS or any("Leaks" in each for each in tests) or sum("Shares" in each for each in tests) > 1
sys.exit(1 if leaks or any("Fails" in each for each in tests) else 0)
"""


def run(*tests, named="", leaks_always=False, shard=()):
    with tempfile.TemporaryDirectory() as folder:
        program = pathlib.Path(folder, "test_client_wallet")
        program.write_text(f"#!{sys.executable}\nTESTS = {tests!r}\nLEAKS_ALWAYS = {leaks_always}\n{PROGRAM}")
        program.chmod(0o755)
        environment = {**os.environ, "QS_TESTS_NAMED": named}
        command = [sys.executable, TOOL, program, *map(str, shard)]
        return subprocess.run(command, capture_output=True, text=True, env=environment)


class RunTests(unittest.TestCase):
    def assert_fails(self, result, line):
        self.assertEqual(result.returncode, 1)
        self.assertIn(line, result.stdout.splitlines())

    def test_names_the_test_that_went_wrong(self):
        for test, line in (
            ("Shop.Fails", "[  FAILED  ] Shop.Fails"),
            ("Shop.Crashes", "CRASHED in Shop.Crashes"),
            ("Shop.Exits", "CRASHED in Shop.Exits"),
            ("Shop.Leaks", "FAILED AT EXIT because of Shop.Leaks"),
        ):
            with self.subTest(test=test):
                self.assert_fails(run("Shop.A", "Shop.B", "Shop.C", test, "Shop.D"), line)

    def test_blames_no_single_test_for_a_leak_that_is_not_its_own(self):
        self.assert_fails(run("Shop.SharesA", "Shop.SharesB"), "FAILED AT EXIT because of several tests together")
        self.assert_fails(run("Shop.A", "Shop.B", leaks_always=True), "FAILED AT EXIT even without any test")

    def test_fails_when_the_program_runs_no_test(self):
        self.assert_fails(run(), "The program ran no test")

    # ./check looks for the RUN lines to tell whether a name chose any test.
    def test_chooses_tests_by_name_or_program_ignoring_case(self):
        tests = ["Coins.Add", "Coins.Spend", "Gems.Spend"]
        for named, chosen in (
            ("", tests),
            ("sPEND", ["Coins.Spend", "Gems.Spend"]),
            ("coins.a", ["Coins.Add"]),
            ("Wallet", tests),
            ("lobby", []),
        ):
            with self.subTest(named=named):
                result = run(*tests, named=named)
                self.assertEqual(result.returncode, 0)
                self.assertEqual(re.findall(r"^\[ RUN      \] (\S+)", result.stdout, re.MULTILINE), chosen)

    def test_shards_run_each_chosen_test_once(self):
        tests = ["Coins.Add", "Coins.Spend", "Gems.Add", "Gems.Spend"]
        for named, chosen in (("", tests), ("gems", tests[2:])):
            with self.subTest(named=named):
                results = [run(*tests, named=named, shard=(each, 3)) for each in (1, 2, 3)]
                self.assertEqual([each.returncode for each in results], [0, 0, 0])
                output = "".join(each.stdout for each in results)
                self.assertCountEqual(re.findall(r"^\[ RUN      \] (\S+)", output, re.MULTILINE), chosen)
        self.assert_fails(run(shard=(1, 3)), "The program ran no test")


if __name__ == "__main__":
    unittest.main()
