// The service for accounts, as a program that run.mjs builds anew only when it has changed.
import '../backend/main';
