// Lets the build compile the headers that most files read.
