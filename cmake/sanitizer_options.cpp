// How the sanitizers check every program that is built with them, however it is started; ASAN_OPTIONS and
// UBSAN_OPTIONS add to it.
extern "C" const char* __asan_default_options() {
    // Guessing where libraries keep a thread's own data fails now and then, and the leak check with it.
    return "intercept_tls_get_addr=0:detect_stack_use_after_return=1:strict_string_checks=1";
}

extern "C" const char* __ubsan_default_options() { return "print_stacktrace=1:halt_on_error=1"; }

extern "C" const char* __lsan_default_suppressions() {
    return "leak:libgallium";  // the graphics driver loses some bytes in a process that stores a new shader
}
