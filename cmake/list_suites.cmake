# Run after a test program is linked: tells ctest of each of its suites.
execute_process(COMMAND ${PROGRAM} --gtest_list_tests OUTPUT_VARIABLE listed COMMAND_ERROR_IS_FATAL ANY)
string(REGEX MATCHALL "\n[A-Za-z0-9_/]+\\." suites "\n${listed}")
set(tests "")
foreach(suite ${suites})
    string(REGEX REPLACE "[\n.]" "" suite ${suite})
    string(APPEND tests "add_test(${suite} ${PROGRAM} --gtest_filter=${suite}.*)\n")
endforeach()
file(WRITE ${LIST} "${tests}")
